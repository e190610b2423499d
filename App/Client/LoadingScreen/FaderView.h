#pragma once

#include <functional>
#include <optional>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Graphic;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// Covers the whole screen while something behind it changes. A fade that is interrupted jumps to its end, so
// every callback runs exactly once.
class FaderView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Covers the screen, and goes on covering it until it is told to uncover it. Without a time it takes the
  // usual one.
  void FadeIn(std::function<void()> covered = {}, std::optional<double> seconds = {});
  void FadeOut(std::function<void()> uncovered = {}, std::optional<double> seconds = {});

  // Whether the fader covers everything, so that nothing is seen behind it.
  bool IsFaderShowed() const;

 private:
  void Fade(float alpha, double seconds, std::function<void()> done);

  Engine::Ref<Engine::Graphic> _fadeImage;
  Engine::Tween _fade;
};

}  // namespace Varnholt::Client

#pragma once

#include <vector>

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class Slab;
struct Color;
}  // namespace Engine

namespace Varnholt::Client {

// Light that streams out of something precious: white where it begins, in a colour of its own where it ends.
class LightRays final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetColor(const Engine::Color& color);

 private:
  std::vector<Engine::Ref<Engine::Slab>> _rays;
};

}  // namespace Varnholt::Client

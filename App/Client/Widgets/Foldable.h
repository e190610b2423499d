#pragma once

#include <functional>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class CanvasGroup;
class LayoutElement;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// An entry of a list that may be used up: it fades, and then the others close the gap.
class Foldable final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // From now on the entry takes no touches. In the end it is inactive.
  void Fold(std::function<void()> folded = {});
  // Brings the entry back at once, as if it had never been folded.
  void Unfold();
  bool IsFolded() const { return _isFolded; }

 private:
  void SetHeight(float height);

  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<Engine::LayoutElement> _element;
  bool _isFolded = false;
  Engine::Tween _folding;
};

}  // namespace Varnholt::Client

#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Fades an object and all below it, stops their widgets, or lets touches pass through them. Groups within one
// another count together.
class CanvasGroup final : public Component {
 public:
  static const Engine::Record& Description();

  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha);
  // While this is off, widgets take touches but do not act.
  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
  // While this is off, touches pass through to what lies below. An invisible group still blocks them.
  bool BlocksTouches() const { return _blocksTouches; }
  void SetBlocksTouches(bool blocks) { _blocksTouches = blocks; }

  // The alpha of all groups at the object and above it, multiplied. The others ask the same groups.
  static float AlphaOf(const SceneObject& object);
  static bool IsInteractable(const SceneObject& object);
  static bool BlocksTouches(const SceneObject& object);

 private:
  float _alpha = 1;
  bool _isInteractable = true;
  bool _blocksTouches = true;
};

}  // namespace Engine

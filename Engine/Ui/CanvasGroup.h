#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Three different things for an object and all below it. Groups within one another count together.
class CanvasGroup final : public Component {
 public:
  static const Engine::Record& Description();

  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha);
  // Without it, widgets take touches but do not act.
  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
  // Without it, touches pass through to what lies below. An invisible group still blocks them.
  bool BlocksTouches() const { return _blocksTouches; }
  void SetBlocksTouches(bool blocks) { _blocksTouches = blocks; }

  // Of all groups at the object and above it.
  static float AlphaOf(const SceneObject& object);
  static bool IsInteractable(const SceneObject& object);
  static bool BlocksTouches(const SceneObject& object);

 private:
  float _alpha = 1;
  bool _isInteractable = true;
  bool _blocksTouches = true;
};

}  // namespace Engine

#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Finds the touch targets at its object and below it, down to the next raycaster. While it is switched off,
// they take no touches.
class Raycaster final : public Component {
 public:
  static const Engine::Record& Description();

  // The nearest raycaster at the object or above it. Null when there is none, and touches are free.
  static Raycaster* Above(const SceneObject& object);
};

}  // namespace Engine

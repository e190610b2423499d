#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Answers for the touch targets at its object and below it, down to the next raycaster. Switched off, they
// take no touches.
class Raycaster final : public Component {
 public:
  static const Engine::Record& Description();

  // The nearest at the object or above it, or null: then nothing stands against touches.
  static Raycaster* Above(const SceneObject& object);

  // Its touch targets at a point of the screen, from front to back.
  std::vector<SceneObject*> HitsAt(const glm::vec2& pixel) const;
};

}  // namespace Engine

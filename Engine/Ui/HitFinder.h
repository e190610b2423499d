#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

namespace Engine {

class Canvas;
class SceneObject;

// Where a pixel of the screen lies on an element, in the element's own space. None when it is seen from its
// edge.
std::optional<glm::vec2> PointOnElement(const SceneObject& element, const glm::vec2& pixel);

// Appends what takes touches at a pixel of the screen, from front to back.
void FindHits(Canvas& canvas, const glm::vec2& pixel, std::vector<SceneObject*>& hits);

}  // namespace Engine

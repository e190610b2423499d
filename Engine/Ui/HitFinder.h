#pragma once

#include <glm/vec2.hpp>
#include <vector>

namespace Engine {

class Canvas;
class SceneObject;

// Appends what takes touches at a pixel of the screen, from front to back.
void FindHits(Canvas& canvas, const glm::vec2& pixel, std::vector<SceneObject*>& hits);

}  // namespace Engine

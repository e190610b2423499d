#pragma once

#include "Engine/Scene/Camera.h"
#include "Engine/Ui/Rect.h"

namespace KW {

// Where something of the world, or a point of the screen, is on a canvas that fills the view: in the canvas'
// units, from its lower left corner.
inline glm::vec2 WorldToCanvasPoint(const Engine::Camera& camera, Engine::Rect& canvas,
                                    const glm::vec3& worldPoint) {
  return glm::vec2(camera.ToView(worldPoint)) * canvas.Size();
}
inline glm::vec2 ScreenToCanvasPoint(const Engine::Camera& camera, Engine::Rect& canvas,
                                     const glm::vec2& screenPoint) {
  return screenPoint / camera.PixelSize() * canvas.Size();
}

}  // namespace KW

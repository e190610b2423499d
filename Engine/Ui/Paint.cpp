#include "Engine/Ui/Paint.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Engine {

glm::mat3x2 PaintedCanvas::ToPixels(const glm::mat4& worldToClip, const glm::vec2& screenSize) const {
  glm::mat4 place = Place;
  if (IsInWorld) {
    const glm::vec3 half(screenSize * 0.5f, 1);
    place = glm::translate(glm::scale(glm::mat4(1), half), glm::vec3(1, 1, 0)) * worldToClip * place;
  }
  const float distance = place[3].w;
  // What lies behind a camera with perspective has no place on the screen.
  if (distance <= 0) return glm::mat3x2(0);
  return {glm::vec2(place[0]) / distance, glm::vec2(place[1]) / distance, glm::vec2(place[3]) / distance};
}

}  // namespace Engine

/*
 * Turns a pixel into a point on the canvas's plane, then walks the canvas's elements and keeps the
 * touch targets that contain it. The walk is the one used for painting, so hits come from back to
 * front and are reversed at the end.
 */
#include "Engine/Ui/HitFinder.h"

#include <cmath>
#include <glm/matrix.hpp>

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/ElementWalk.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

class HitFinder final : public ElementVisitor {
 public:
  explicit HitFinder(const glm::vec2& point) : _point(point) {}

  void Visit(Graphic& graphic, const ElementState& state) override {
    if (!graphic.IsTouchTarget() || !state.TakesTouches()) return;
    // The clip is in the canvas's space, so it is compared before the point is changed to the
    // element's.
    if (state.Clip && !state.Clip->Contains(_point)) return;
    const glm::mat3 change(state.ToCanvas);
    // An element scaled to nothing has a determinant of 0 and no inverse, so it cannot be hit.
    if (!std::isnormal(glm::determinant(change))) return;
    const glm::vec2 point(glm::inverse(change) * glm::vec3(_point, 1));
    if (graphic.TouchArea().Contains(point)) Found.push_back(&graphic.Object());
  }

  std::vector<SceneObject*> Found;

 private:
  glm::vec2 _point;
};

}  // namespace

std::optional<glm::vec2> PointOnElement(const SceneObject& element, const glm::vec2& pixel) {
  const Canvas* const canvas = Canvas::Above(element);
  // Canvases on the screen lie in the plane of the pixels.
  const Ray ray =
      canvas && canvas->IsInWorld() ? Camera::Main()->RayThrough(pixel) : Ray{{pixel, -1}, {0, 0, 1}};
  const glm::mat4& place = element.GetTransform().ToWorld();
  if (!std::isnormal(glm::determinant(place))) return std::nullopt;
  const glm::mat4 toElement = glm::inverse(place);
  // The fourth component is 1 for the origin, which is moved, and 0 for the direction, which is
  // only turned and scaled.
  const glm::vec3 origin(toElement * glm::vec4(ray.Origin, 1)),
      direction(toElement * glm::vec4(ray.Direction, 0));
  if (direction.z == 0) return std::nullopt;
  // Goes along the ray to z = 0. With origin z at -1 and direction z at 1, that is one whole
  // direction further.
  return glm::vec2(origin - direction * (origin.z / direction.z));
}

void FindHits(Canvas& canvas, const glm::vec2& pixel, std::vector<SceneObject*>& hits) {
  const std::optional<glm::vec2> point = PointOnElement(canvas.Object(), pixel);
  if (!point) return;
  HitFinder finder(*point);
  Rect& rect = canvas.GetRect();
  WalkElements(rect, StateIn(rect), finder);
  // Appended after the hits already there, so the caller's order of canvases is kept.
  hits.insert(hits.end(), finder.Found.rbegin(), finder.Found.rend());
}

}  // namespace Engine

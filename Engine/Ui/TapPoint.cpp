#include <fmt/core.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "Engine/App/Screen.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/UserInterface.h"

namespace Engine {
namespace {

// "Card[2]" is the second of those called so below one parent.
bool IsCalled(const SceneObject& object, std::string_view name) {
  const size_t bracket = name.find('[');
  if (object.Name() != name.substr(0, bracket)) return false;
  if (bracket == std::string_view::npos || !object.Parent()) return true;
  int number = 0;
  for (size_t i = 0; i <= object.SiblingIndex(); ++i) {
    if (object.Parent()->Child(i).Name() == object.Name()) ++number;
  }
  return number == std::atoi(std::string(name.substr(bracket + 1)).c_str());
}

// Whether the path's names stand in this order on the way down to the object, which has the last one.
bool IsAt(const SceneObject* object, std::string_view path) {
  size_t slash = path.rfind('/');
  if (!IsCalled(*object, path.substr(slash + 1))) return false;
  while (slash != std::string_view::npos) {
    path = path.substr(0, slash);
    slash = path.rfind('/');
    do {
      object = object->Parent();
    } while (object && !IsCalled(*object, path.substr(slash + 1)));
    if (!object) return false;
  }
  return true;
}

[[noreturn]] void Fail(const std::string& path, const std::string& why) {
  throw std::runtime_error(fmt::format("{} {}", path, why));
}

}  // namespace

SceneObject& UserInterface::FindElement(const std::string& path) {
  std::vector<SceneObject*> found;
  for (SceneObject* const object : _scene.Root().Subtree()) {
    if (IsAt(object, path) && Canvas::Above(*object)) found.push_back(object);
  }
  if (found.empty()) Fail(path, "is nowhere in the interface");
  SceneObject* const hidden = found.front();
  std::erase_if(found, [](const SceneObject* object) { return !object->IsActiveInTree(); });
  if (found.empty()) {
    const SceneObject* cause = hidden;
    while (cause->IsActive()) cause = cause->Parent();
    Fail(path, fmt::format("is hidden: {} is not active", cause->Path()));
  }
  if (found.size() == 1) return *found.front();
  std::string names;
  for (const SceneObject* const object : found) names += "\n  " + object->Path();
  Fail(path, "could be any of these:" + names);
}

glm::vec2 UserInterface::FindTapPoint(const std::string& path) {
  SceneObject& element = FindElement(path);
  const glm::vec2 point = Rect::Of(element).OnScreen().Center();
  const std::string place = fmt::format("{:.0f} {:.0f}", point.x, point.y);
  if (CanvasGroup::AlphaOf(element) <= 0) Fail(path, "is invisible");
  if (!Bounds{{0, 0}, _screen.Size}.Contains(point)) Fail(path, "lies outside of the screen, at " + place);
  const std::vector<SceneObject*> hits = HitsAt(point);
  if (hits.empty()) Fail(path, fmt::format("takes no touches, nor does anything else at {}", place));
  const SceneObject& hit = *hits.front();
  const bool isOnTop = &hit == &element || hit.IsBelow(element);
  const Component* const pressed = FindPressHandler(&element);
  if (isOnTop || (pressed && FindPressHandler(&hit) == pressed)) return point;
  Fail(path, fmt::format("is covered by {} at {}", hit.Path(), place));
}

}  // namespace Engine

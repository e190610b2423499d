#include "Engine/Ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

// How fast a gliding content slows down, and how fast one that was pulled too far comes back. After a second,
// exp(-value) of the speed or of the way is left.
constexpr float Friction = 3, SpringBack = 14;
// The same for the speed of content that glides past its end.
constexpr float Braking = 25;
// The same for the way that a wheel sends it. If it jumped, a reader would lose his line.
constexpr float Rolling = 25;
constexpr float SlowestSpeed = 20;
constexpr float Resistance = 0.4f;
// A finger that rests for longer stops the content.
constexpr float LongestRest = 0.06f;

}  // namespace

DESCRIBE_COMPONENT(ScrollView, _content, _horizontal, _vertical);

Rect& ScrollView::Viewport() const {
  return *_content->Parent();
}

float ScrollView::Hidden(int axis) const {
  const float scale = _content->Object().GetTransform().LocalScale()[axis];
  return _content->Size()[axis] * scale - Viewport().Size()[axis];
}

float ScrollView::Edge(int axis) const {
  const Transform& transform = _content->Object().GetTransform();
  return transform.LocalPosition()[axis] + _content->Area().Min[axis] * transform.LocalScale()[axis];
}

float ScrollView::EdgeAt(int axis, float position) const {
  return Viewport().Area().Min[axis] - position * Hidden(axis);
}

glm::vec2 ScrollView::NormalizedPosition() const {
  glm::vec2 position(0, 1);
  for (const int axis : {0, 1}) {
    const float hidden = Hidden(axis);
    if (hidden > 0) position[axis] = std::clamp((EdgeAt(axis, 0) - Edge(axis)) / hidden, 0.0f, 1.0f);
  }
  return position;
}

void ScrollView::SetNormalizedPosition(const glm::vec2& position) {
  Stop();
  for (const int axis : {0, 1}) {
    if (Scrolls(axis) && Hidden(axis) > 0) Move(axis, EdgeAt(axis, position[axis]) - Edge(axis));
  }
}

void ScrollView::FocusOnItem(Rect& item) {
  const glm::vec3 middle = _content->Object().GetTransform().PointToLocal(
      item.Object().GetTransform().PointToWorld(glm::vec3(item.Area().Center(), 0)));
  glm::vec2 position = NormalizedPosition();
  for (const int axis : {0, 1}) {
    const float hidden = Hidden(axis);
    const float scale = _content->Object().GetTransform().LocalScale()[axis];
    const float focus = (middle[axis] - _content->Area().Min[axis]) * scale;
    if (hidden > 0) position[axis] = std::clamp((focus - Viewport().Size()[axis] / 2) / hidden, 0.0f, 1.0f);
  }
  SetNormalizedPosition(position);
}

float ScrollView::WayBack(int axis) const {
  const float hidden = Hidden(axis);
  // Content that fits into the viewport rests at the left and at the top.
  const float first = hidden > 0 ? 0 : static_cast<float>(axis), last = hidden > 0 ? 1 : first;
  return std::clamp(Edge(axis), EdgeAt(axis, last), EdgeAt(axis, first)) - Edge(axis);
}

void ScrollView::Move(int axis, float way) {
  if (way == 0) return;
  Transform& transform = _content->Object().GetTransform();
  glm::vec3 position = transform.LocalPosition();
  position[axis] += way;
  transform.SetLocalPosition(position);
}

void ScrollView::OnTouched(const Pointer&) {
  Stop();
}

bool ScrollView::Follows(const glm::vec2& direction) const {
  const int axis = std::abs(direction.x) > std::abs(direction.y) ? 0 : 1;
  return Scrolls(axis) && Hidden(axis) > 0 && CanvasGroup::IsInteractable(Object());
}

void ScrollView::OnDragged(const Pointer&, const glm::vec2& offset) {
  _isHeld = true;
  const glm::vec3 scale = Viewport().Object().GetTransform().Scale();
  for (const int axis : {0, 1}) {
    if (!Scrolls(axis) || Hidden(axis) <= 0 || scale[axis] == 0) continue;
    const float way = offset[axis] / scale[axis];
    _dragged[axis] += way;
    Move(axis, WayBack(axis) == 0 ? way : way * Resistance);
  }
}

void ScrollView::OnDragEnded(const Pointer&) {
  _isHeld = false;
  if (_restTime > LongestRest) _speed = {0, 0};
}

bool ScrollView::Roll(const glm::vec2& way) {
  if (!Follows(way)) return false;
  _speed = {0, 0};
  _toRoll += way / glm::vec2(Viewport().Object().GetTransform().Scale());
  return true;
}

void ScrollView::OnFrame() {
  const float seconds = static_cast<float>(Application::Current().GetClock().FrameTime());
  if (seconds <= 0) return;
  if (_isHeld) {
    _restTime = _dragged == glm::vec2(0) ? _restTime + seconds : 0;
    _speed = (_speed + _dragged / seconds) / 2.0f;
    _dragged = {0, 0};
    return;
  }
  for (const int axis : {0, 1}) {
    if (Scrolls(axis)) Glide(axis, seconds);
  }
}

void ScrollView::Glide(int axis, float seconds) {
  const float wayBack = WayBack(axis);
  if (wayBack != 0) {
    _speed[axis] *= std::exp(-Braking * seconds);
    if (std::abs(wayBack) >= 0.5f || std::abs(_speed[axis]) >= SlowestSpeed)
      return Move(axis, _speed[axis] * seconds + wayBack * (1 - std::exp(-SpringBack * seconds)));
    _speed[axis] = 0;
    return Move(axis, wayBack);
  }
  if (std::abs(_speed[axis]) < SlowestSpeed) _speed[axis] = 0;
  Move(axis, _speed[axis] * seconds);
  _speed[axis] *= std::exp(-Friction * seconds);
  if (_toRoll[axis] != 0) RollOn(axis, seconds);
}

void ScrollView::RollOn(int axis, float seconds) {
  const float part = std::abs(_toRoll[axis]) > 1 ? 1 - std::exp(-Rolling * seconds) : 1;
  const float way = _toRoll[axis] * part;
  _toRoll[axis] -= way;
  Move(axis, way);
  Move(axis, WayBack(axis));
}

}  // namespace Engine

#pragma once

#include <glm/vec2.hpp>

#include "Engine/Scene/Component.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

class Record;
class Rect;

// Shows a part of its content and lets a finger move it. The content's parent is the window to it, and should
// clip. What fits does not scroll.
class ScrollView final : public Component, public DragHandler {
 public:
  static const Engine::Record& Description();

  Rect& Content() const { return *_content; }
  Rect& Viewport() const;

  // From the left and from the bottom: a vertical list begins at 1.
  glm::vec2 NormalizedPosition() const;
  void SetNormalizedPosition(const glm::vec2& position);
  float VerticalPosition() const { return NormalizedPosition().y; }
  void SetVerticalPosition(float position) { SetNormalizedPosition({NormalizedPosition().x, position}); }

  // Scrolls the item as near to the middle of the view as the ends of the content allow. It may be anywhere
  // in the content.
  void FocusOnItem(Rect& item);

  // Moves the content so many pixels, as a mouse wheel does: never past its end. False when it does not run
  // that way.
  bool Roll(const glm::vec2& way);

 private:
  void OnFrame() override;
  void OnTouched(const Pointer& pointer) override;
  bool Follows(const glm::vec2& direction) const override;
  void OnDragged(const Pointer& pointer, const glm::vec2& offset) override;
  void OnDragEnded(const Pointer&) override;

  bool Scrolls(int axis) const { return axis == 0 ? _horizontal : _vertical; }
  // How much longer the content is than the viewport.
  float Hidden(int axis) const;
  // Where the content's lower edge is, and where it is to be at a normalized position.
  float Edge(int axis) const;
  float EdgeAt(int axis, float position) const;
  // How far the content must go to fill the viewport again.
  float WayBack(int axis) const;
  void Move(int axis, float way);
  void Glide(int axis, float seconds);
  void RollOn(int axis, float seconds);
  void Stop() { _speed = _toRoll = {0, 0}; }

  Ref<Rect> _content;
  bool _horizontal = false, _vertical = true;
  bool _isHeld = false;
  // How far the finger has dragged since the last frame, and for how long it has rested.
  glm::vec2 _dragged{0};
  float _restTime = 0;
  // Units a second.
  glm::vec2 _speed{0};
  // How far the content has yet to roll.
  glm::vec2 _toRoll{0};
};

}  // namespace Engine

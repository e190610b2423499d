#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "Engine/Core/Bounds.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Transform.h"

namespace Engine {

class Canvas;
class CanvasGroup;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Raycaster;
class Record;

// The rectangle that an object of the interface takes up in its parent's. Lengths are units of the canvas, y
// points upwards. Prefabs state distances from the parent's edges and sizes; what they leave out fills the
// parent:
//
//   {"Left": 32, "Top": 60, "Width": 272, "Height": 76}     near the upper left corner
//   {"Left": 20, "Right": 20, "Top": 0, "Height": 90}       a strip along the top
//   {"Width": 276, "Height": 88, "Y": 40}                   in the middle, raised by 40
//   {}                                                      the whole parent
//   {"Left": 20, "Right": 20, "Shrinks": true}              a row that gets smaller rather than leaving its
//                                                           place, or a column with a height
//
// 1. What is read is laid out, at any moment, also while the object is inactive. Work is done only for what
//    has changed.
// 2. The transform stands at the pivot. Below a canvas on the screen its position is in pixels.
// 3. An object without one gets one when it is first laid out, and fills its parent.
class Rect final : public Component, Placer {
 public:
  static const Engine::Record& Description();

  static Rect& Of(SceneObject& object);
  static Rect* Find(const SceneObject& object);

  glm::vec2 Size();
  // The rectangle in the object's own space, where the pivot is at 0, 0.
  Bounds Area();
  // The rectangle in pixels of the screen.
  Bounds OnScreen();

  // The corners of the parent's rectangle are 0, 0 and 1, 1. The lower and the upper corner of this one keep
  // their offsets from the two anchors.
  glm::vec2 AnchorMin() { return ReadStated(), _anchorMin; }
  glm::vec2 AnchorMax() { return ReadStated(), _anchorMax; }
  void SetAnchors(const glm::vec2& min, const glm::vec2& max);
  void SetOffsets(const glm::vec2& min, const glm::vec2& max);
  void SetPivot(const glm::vec2& pivot);
  // Where the pivot is, counted from the point that it would have between the anchors.
  glm::vec2 Position() { return ReadStated(), _position; }
  void SetPosition(const glm::vec2& position);
  // Keeps the anchors, and grows away from the edge that they lie on.
  void SetSize(const glm::vec2& size);
  void SetHeight(float height) { SetLength(1, height); }

  // Whether children end at its edges.
  bool Clips() const { return _clips; }
  // Shows the children so far from where they are.
  void ShiftChildren(const glm::vec2& shift);

  // The object's components for which layout groups and the canvas ask.
  struct Parts {
    Engine::Canvas* Canvas = nullptr;
    CanvasGroup* Group = nullptr;
    Engine::Raycaster* Raycaster = nullptr;
    LayoutGroup* Layout = nullptr;
    LayoutElement* Element = nullptr;
    Component* PressHandler = nullptr;
    std::vector<Graphic*> Graphics;
  };
  const Parts& GetParts();
  // Null where there is none, or it is switched off.
  LayoutGroup* GetLayout();
  Rect* Parent();
  // Whether its canvas is drawn in an order of its own.
  bool IsSortedCanvas();
  // How long the rectangle would like to be on an axis; the height may depend on the width.
  float WishedLength(int axis, float width);
  // How long its content would like to be, whatever the rectangle's own size.
  float ContentLength(int axis, float width);
  bool IsStretched(int axis) { return ReadStated(), _anchorMin[axis] != _anchorMax[axis]; }
  // Gives the rectangle a place in its parent, until the parent is laid out again.
  void Put(const Bounds& box);

  // Each tells what has changed: something that a layout depends on, the content, or only the looks.
  void MarkLayoutDue();
  void MarkContentDue();
  void MarkPaintDue();

 private:
  friend class CanvasPainter;

  void OnAdded() override;
  void Place(glm::vec3& localPosition, glm::vec3& localScale) override;
  void Move(const glm::vec3& offset) override;
  void OnMoved() override;
  void OnParentChanged() override;
  void OnChildrenChanged() override;

  // What a prefab has stated, on one axis.
  struct Stated {
    std::optional<float> Low, High, Length, Middle;
  };
  // Turns it into anchors and offsets, once.
  void ReadStated();
  void ReadAxis(int axis, const Stated& stated);
  // From here on, what code has set counts.
  void ForgetStated();
  void LayOut();
  void LayOutInParent(Rect& parent);
  void LayOutOnScreen();
  void FinishLayout();
  void Shrink();
  void ForgetLayout();
  void FitContent(const glm::vec2& parentSize);
  void SetLength(int axis, float length);
  void Resize(int axis, float length, float parentLength);
  // The canvas whose list has the rectangle's shapes, or null.
  Canvas* SortedCanvas();

  std::optional<float> _left, _right, _top, _bottom, _width, _height, _x, _y;
  bool _isStatedRead = false;
  bool _fitsWidth = false, _fitsHeight = false;
  bool _clips = false;
  // Whether everything in it gets smaller when its row or column has not enough room.
  bool _shrinks = false;
  glm::vec2 _anchorMin{0}, _anchorMax{1}, _pivot{0.5f};
  glm::vec2 _position{0};
  // How much larger the rectangle is than the distance between the anchors.
  glm::vec2 _extraSize{0};

  bool _isLaidOut = false;
  glm::vec2 _size{0};
  // Where the pivot belongs in the parent's space. None: it stays where the object was moved to.
  std::optional<glm::vec2> _place;
  // Of a canvas that fills the screen, or of a row that shrinks to its place.
  std::optional<float> _scale;
  glm::vec2 _shift{0};

  Parts _parts;
  size_t _knownComponents = 0;

  // Where the shapes of this and of all below it are in the list of the canvas.
  bool _isPaintDue = false;
  size_t _firstShape = 0, _shapeCount = 0;
};

}  // namespace Engine

#include "Engine/Ui/LayoutFlaws.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <iterator>

#include "Engine/App/Screen.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Text/TextLayout.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/ElementWalk.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/SafeArea.h"
#include "Engine/Ui/Text.h"

namespace Engine {
namespace {

// All in units of a canvas for 1080 x 1920.
constexpr float Tolerance = 3;
constexpr float SmallestButton = 87;
constexpr float SmallestLetters = 20;
// Badges, ribbons and ticks hang over the sides of what they belong to, but not further. In units of their
// own canvas.
constexpr float LongestOverhang = 25;

Bounds Grown(const Bounds& box, float by) {
  return {box.Min - by, box.Max + by};
}

Bounds Joined(const Bounds& a, const Bounds& b) {
  return {glm::min(a.Min, b.Min), glm::max(a.Max, b.Max)};
}

bool Holds(const Bounds& outer, const Bounds& inner) {
  return outer.And(inner) == inner;
}

// How far a box stands out of another one at its sides.
float OverhangOf(const Bounds& inner, const Bounds& outer) {
  return std::max(outer.Min.x - inner.Min.x, inner.Max.x - outer.Max.x);
}

// Where the letters themselves are.
Bounds InkOf(const PaintedText& text) {
  const std::vector<PlacedGlyph>& glyphs = text.Layout->Glyphs();
  const float size = text.Layout->DrawnSize();
  Bounds ink{glyphs.front().Position, glyphs.front().Position};
  for (const PlacedGlyph& glyph : glyphs) {
    ink.Min = glm::min(ink.Min, glyph.Position);
    ink.Max = glm::max(ink.Max, glyph.Position + glm::vec2(0.55f, 0.7f) * size);
  }
  return {ink.Min + text.Corner, ink.Max + text.Corner};
}

// The part of a shape that hides what is behind it and carries what is before it. Pictures have some air
// around them.
std::optional<Bounds> GroundOf(const PaintedShape& shape) {
  if (const auto* const slab = std::get_if<PaintedSlab>(&shape.What)) {
    if (slab->Face.Top.a > 0.5f && slab->Softness == 0) return slab->Box;
  } else if (const auto* const picture = std::get_if<PaintedPicture>(&shape.What)) {
    const bool isPlain = !picture->Icon && !picture->Texture;
    const float air = isPlain ? 0 : 0.15f * std::min(picture->Box.Size().x, picture->Box.Size().y);
    if (picture->Tint.a > 0.5f) return Grown(picture->Box, -air);
  }
  return std::nullopt;
}

// From the first to the last edge of what is in it, as if nothing of it were moved, turned or bouncing.
float LengthOf(Rect& row) {
  float first = row.Size().x, last = -first;
  for (Rect* const element : LayoutGroup::ChildrenOf(row)) {
    const Transform& place = element->Object().GetTransform();
    const float x = place.LocalPosition().x, scale = std::min(place.LocalScale().x, 1.0f);
    first = std::min(first, x + scale * element->Area().Min.x);
    last = std::max(last, x + scale * element->Area().Max.x);
  }
  return last - first;
}

struct SeenText {
  SceneObject* Object;
  std::string Words;
  Bounds Ink;
};

struct SeenPanel {
  Rect* Owner;
  Bounds Area;
};

struct SeenButton {
  Button* Item;
  // Where the button is seen, and where a finger still hits it.
  Bounds Area, Reach;
};

class FlawFinder final : public ElementVisitor {
 public:
  explicit FlawFinder(const Screen& screen)
      : _unit(std::min(screen.Size.x / 1080, screen.Size.y / 1920)),
        _screen{{0, 0}, screen.Size / _unit},
        _safe{screen.SafeMin / _unit, screen.SafeMax / _unit},
        _aboveBanner{{_safe.Min.x, SafeArea::HeightCoveredBelow() / _unit}, _safe.Max} {}

  void Walk(Canvas& canvas) {
    Rect& rect = canvas.GetRect();
    const Camera* const camera = Camera::Main();
    const glm::mat4 worldToClip = camera ? camera->ProjectionMatrix() * camera->ViewMatrix() : glm::mat4(1);
    _toScreen = canvas.Paint().ToPixels(worldToClip, _screen.Size() * _unit) * (1 / _unit);
    _isInWorld = canvas.IsInWorld();
    _canvasAlpha = CanvasGroup::AlphaOf(canvas.Object());
    WalkElements(rect, StateIn(rect), *this);
  }

  std::vector<std::string> Flaws() {
    // A button that fills the screen only waits for a tap anywhere.
    std::erase_if(_buttons, [this](const SeenButton& button) { return Holds(button.Area, _aboveBanner); });
    for (size_t i = 0; i < _buttons.size(); ++i) CheckButton(i);
    for (size_t i = 0; i < _texts.size(); ++i) CheckText(i);
    return std::move(_flaws);
  }

 private:
  void Enter(Rect& rect) override {
    if (dynamic_cast<HorizontalGroup*>(rect.GetLayout()) && LengthOf(rect) > rect.Size().x + Tolerance)
      Tell(rect.Object(), "", "is longer than its place");
  }

  void Leave(Rect& rect) override {
    while (!_panels.empty() && _panels.back().Owner == &rect) _panels.pop_back();
  }

  void Visit(Graphic& graphic, const ElementState& state) override {
    if (state.Alpha * _canvasAlpha < 0.1f) return;
    const glm::mat3x2 toScreen = _toScreen * glm::mat3(state.ToCanvas);
    // Only decoration is turned: confetti, a finger that points, a line through an old price.
    if (std::abs(toScreen[0].y) > 0.01f) return;
    const Bounds clip = state.Clip ? state.Clip->Changed(_toScreen) : _screen;
    NoteButton(graphic, toScreen, clip);
    std::vector<PaintedShape> shapes;
    graphic.Paint(graphic.GetRect().Area(), shapes);
    for (const PaintedShape& shape : shapes) {
      if (const auto* const text = std::get_if<PaintedText>(&shape.What)) {
        NoteText(graphic, *text, toScreen, clip);
      } else if (const std::optional<Bounds> ground = GroundOf(shape)) {
        const Bounds box = ground->Changed(toScreen).And(clip);
        CheckPanel(graphic, box, std::abs(toScreen[0].x) * LongestOverhang);
        NoteGround(graphic, box);
        if (std::holds_alternative<PaintedSlab>(shape.What)) _panels.push_back({&graphic.GetRect(), box});
      }
    }
  }

  void CheckPanel(const Graphic& graphic, const Bounds& box, float longestOverhang) {
    const bool isConfetti = box.Size().x < longestOverhang;
    if (!isConfetti && !_panels.empty() && OverhangOf(box, _panels.back().Area) > longestOverhang)
      Tell(graphic.Object(), "", "leaves the panel that it stands on");
  }

  void NoteButton(Graphic& graphic, const glm::mat3x2& toScreen, const Bounds& clip) {
    Button* const button = graphic.IsTouchTarget() ? graphic.Object().FindInParents<Button>() : nullptr;
    if (!button) return;
    const Bounds area = graphic.GetRect().Area().Changed(toScreen);
    const Bounds reach = graphic.TouchArea().Changed(toScreen);
    // A button that is scrolled out of its list is whole again when it is needed.
    if (!Holds(Grown(clip, Tolerance), area)) return;
    const auto known = std::ranges::find(_buttons, button, &SeenButton::Item);
    if (known == _buttons.end()) {
      _buttons.push_back({button, area, reach});
    } else {
      known->Area = Joined(known->Area, area);
      known->Reach = Joined(known->Reach, reach);
    }
  }

  void NoteText(Graphic& graphic, const PaintedText& text, const glm::mat3x2& toScreen, const Bounds& clip) {
    if (text.Layout->Glyphs().empty()) return;
    const Bounds ink = InkOf(text).Changed(toScreen);
    const SceneObject& object = graphic.Object();
    const std::string& words = text.Layout->Text();
    const Bounds seen = ink.And(clip);
    // A label on the map is whole again when the hero walks on.
    if (seen.IsEmpty() || (_isInWorld && !Holds(_safe, ink))) return;
    if (ink.Min.x < clip.Min.x - Tolerance || ink.Max.x > clip.Max.x + Tolerance)
      Tell(object, words, "is cut off");
    if (text.Layout->DrawnSize() * toScreen[1].y < SmallestLetters)
      Tell(object, words, "is too small to read");
    for (size_t i = _grounds.size(); i-- > 0;) {
      if (!_grounds[i].Contains(seen.Center())) continue;
      if (!Holds(Grown(_grounds[i], Tolerance), seen)) Tell(object, words, "leaves what it stands on");
      break;
    }
    _texts.push_back({&graphic.Object(), words, seen});
  }

  void NoteGround(const Graphic& graphic, const Bounds& box) {
    if (Holds(Grown(box, Tolerance), _screen)) {
      _texts.clear();
      _buttons.clear();
      _grounds.clear();
    }
    // A text that is wholly hidden is meant to be, unless an ad hides it.
    const bool isBanner = Grown(_aboveBanner, -Tolerance).And(box).IsEmpty();
    std::erase_if(_texts, [&](const SeenText& text) {
      if (Grown(box, -Tolerance).And(text.Ink).IsEmpty()) return false;
      if (isBanner || !Holds(Grown(box, Tolerance), text.Ink))
        Tell(*text.Object, text.Words, "is half covered by " + graphic.Object().Path());
      return true;
    });
    _grounds.push_back(box);
  }

  void CheckButton(size_t index) {
    const SeenButton& button = _buttons[index];
    SceneObject& object = button.Item->Object();
    // A small button on another one is no flaw: a finger that misses it hits the other.
    const bool isOnAnother = object.Parent() && object.Parent()->FindInParents<Button>();
    const glm::vec2 size = button.Reach.Size();
    if (!isOnAnother && std::min(size.x, size.y) < SmallestButton)
      Tell(object, fmt::format("{:.0f} x {:.0f}", size.x, size.y), "is too small for a thumb");
    if (!Holds(Grown(_safe, Tolerance), button.Area)) {
      Tell(object, "", "lies at the rim of the screen");
    } else if (!Holds(Grown(_aboveBanner, Tolerance), button.Area)) {
      Tell(object, "", "lies below the ad's banner");
    }
    for (size_t i = 0; i < index; ++i) {
      SceneObject& other = _buttons[i].Item->Object();
      const bool areApart = Grown(button.Area.And(_buttons[i].Area), -Tolerance).IsEmpty();
      if (!areApart && !object.IsBelow(other)) Tell(object, "", "lies on the button " + other.Path());
    }
  }

  void CheckText(size_t index) {
    const SeenText& text = _texts[index];
    if (!Holds(Grown(_safe, Tolerance), text.Ink))
      Tell(*text.Object, text.Words, "lies at the rim of the screen");
    for (size_t i = 0; i < index; ++i) {
      const Bounds common = text.Ink.And(_texts[i].Ink);
      if (!Grown(common, -Tolerance / 2).IsEmpty())
        Tell(*text.Object, text.Words, "touches \"" + _texts[i].Words + "\"");
    }
  }

  void Tell(const SceneObject& object, const std::string& words, const std::string& what) {
    _flaws.push_back(fmt::format("{} \"{}\" {}", object.Path(), words, what));
  }

  float _unit;
  Bounds _screen, _safe, _aboveBanner;
  glm::mat3x2 _toScreen{1};
  bool _isInWorld = false;
  float _canvasAlpha = 1;
  // From back to front.
  std::vector<SeenText> _texts;
  std::vector<SeenButton> _buttons;
  std::vector<Bounds> _grounds;
  // Those that the element is in, from the outermost to the innermost.
  std::vector<SeenPanel> _panels;
  std::vector<std::string> _flaws;
};

}  // namespace

std::vector<std::string> FindLayoutFlaws(SceneObject& root, const Screen& screen) {
  std::vector<Canvas*> canvases;
  std::vector<std::string> flaws;
  root.VisitTree<Canvas>([&](Canvas& canvas) {
    if (!canvas.IsActive() || !canvas.IsSorted()) return;
    if (!canvas.IsInWorld()) return canvases.push_back(&canvas);
    // The HUD and other labels may cover a label on the map, until the hero walks on.
    FlawFinder finder(screen);
    finder.Walk(canvas);
    std::ranges::move(finder.Flaws(), std::back_inserter(flaws));
  });
  std::ranges::stable_sort(canvases, {}, &Canvas::SortingOrder);
  FlawFinder finder(screen);
  for (Canvas* const canvas : canvases) finder.Walk(*canvas);
  std::ranges::move(finder.Flaws(), std::back_inserter(flaws));
  return flaws;
}

}  // namespace Engine

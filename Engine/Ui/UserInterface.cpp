#include "Engine/Ui/UserInterface.h"

#include <algorithm>
#include <tuple>
#include <unordered_map>
#include <utility>

#include "Engine/App/Screen.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/HitFinder.h"
#include "Engine/Ui/Paint.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"

namespace Engine {
namespace {

struct SortedCanvas {
  Canvas* Item;
  bool IsOnScreen;
  // The distance from the camera, for canvases that stand in the world.
  float Depth;

  auto Order() const { return std::tuple(Item->SortingOrder(), IsOnScreen, -Depth); }
};

// The indices on the way from the root of the tree.
std::vector<size_t> PlaceInTree(const SceneObject& object) {
  std::vector<size_t> place;
  for (const SceneObject* at = &object; at->Parent(); at = at->Parent()) place.push_back(at->SiblingIndex());
  std::reverse(place.begin(), place.end());
  return place;
}

bool IsBehind(const SortedCanvas& canvas, const SortedCanvas& other) {
  if (canvas.Order() != other.Order()) return canvas.Order() < other.Order();
  return PlaceInTree(canvas.Item->Object()) < PlaceInTree(other.Item->Object());
}

}  // namespace

void UserInterface::RunFrame(std::span<const Touch> touches) {
  if (std::exchange(_laidOutFor, _screen.Size) != _screen.Size) {
    Camera::SetScreenSize(_screen.Size);
    _scene.Root().VisitTree<Canvas>([](Canvas& canvas) { canvas.GetRect().MarkLayoutDue(); });
  }
  WatchWeightyButtons();
  for (const Touch& touch : touches) _pointers.Follow(touch);
}

float UserInterface::Unit() const {
  return std::min(_screen.Size.x / 1080, _screen.Size.y / 1920);
}

void UserInterface::WatchWeightyButtons() {
  const double now = _clock.GameTime();
  bool isAny = false;
  for (Button* const button : Button::AllActive()) {
    if (!button->IsWeighty()) continue;
    isAny = true;
    button->Watch();
  }
  if (isAny) {
    _recentTargets.Record(SortedCanvases(), now, now - PressGuard::SeenTime);
  } else {
    _recentTargets.Forget();
  }
}

bool UserInterface::GoBack() {
  std::unordered_map<const Canvas*, Button*> closing;
  _scene.Root().VisitTree<Button>([&](Button& button) {
    if (button.IsBackButton()) closing.emplace(Canvas::Above(button.Object()), &button);
  });
  const std::vector<Canvas*> canvases = SortedCanvases();
  const auto top = std::find_if(canvases.rbegin(), canvases.rend(),
                                [&](Canvas* canvas) { return closing.contains(canvas); });
  if (top == canvases.rend()) return false;
  const Button* const button = closing.at(*top);
  const glm::vec2 place = Rect::Of(button->Object()).OnScreen().Center();
  const std::vector<SceneObject*> hits = HitsAt(place);
  if (hits.empty() || FindPressHandler(hits.front()) != button) return true;
  constexpr int BackFinger = -1;
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
    _pointers.Follow({BackFinger, place, phase});
  }
  return true;
}

void UserInterface::Scroll(const glm::vec2& from, const glm::vec2& to) {
  const std::vector<SceneObject*> hits = HitsAt(from);
  if (hits.empty()) return;
  const glm::vec2 way = to - from;
  // Most wheels only turn up and down. That moves a list that runs sideways, too, unless another one follows.
  for (const glm::vec2& direction : {way, glm::vec2(-way.y, 0)}) {
    for (const SceneObject* object = hits.front(); object; object = object->Parent()) {
      ScrollView* const list = object->Find<ScrollView>();
      if (list && list->Roll(direction)) return;
    }
  }
}

void UserInterface::FollowLanguage() {
  _scene.Root().VisitTree<Text>([](Text& text) { text.FollowLanguage(); });
}

std::vector<Canvas*> UserInterface::SortedCanvases() {
  std::erase_if(_canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
  const Camera* const camera = Camera::Main();
  std::vector<SortedCanvas> sorted;
  sorted.reserve(_canvases.size());
  for (const Ref<Canvas>& canvas : _canvases) {
    if (!canvas->IsActive() || !canvas->IsSorted()) continue;
    if (!canvas->IsInWorld()) {
      sorted.push_back({canvas.Get(), true, 0});
    } else if (camera && camera->Sees(canvas->Object().Layer())) {
      const glm::vec3 position = canvas->Root().Object().GetTransform().Position();
      sorted.push_back({canvas.Get(), false, camera->ToView(position).z});
    }
  }
  std::sort(sorted.begin(), sorted.end(), IsBehind);
  std::vector<Canvas*> canvases;
  canvases.reserve(sorted.size());
  for (const SortedCanvas& canvas : sorted) canvases.push_back(canvas.Item);
  return canvases;
}

std::vector<const PaintedCanvas*> UserInterface::Paint() {
  std::vector<const PaintedCanvas*> painted;
  for (Canvas* const canvas : SortedCanvases()) painted.push_back(&canvas->Paint());
  return painted;
}

std::vector<SceneObject*> UserInterface::HitsAt(const glm::vec2& pixel) {
  std::vector<SceneObject*> hits;
  const std::vector<Canvas*> canvases = SortedCanvases();
  for (size_t i = canvases.size(); i-- > 0;) FindHits(*canvases[i], pixel, hits);
  return hits;
}

}  // namespace Engine

#pragma once

#include <span>
#include <string>
#include <vector>

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Pointers.h"
#include "Engine/Ui/RecentTargets.h"

namespace Engine {

class Clock;
class Scene;
struct PaintedCanvas;
struct Screen;

// All canvases together: what is seen, and what is touched.
class UserInterface {
 public:
  UserInterface(Scene& scene, const Screen& screen, const Clock& clock)
      : _scene(scene), _screen(screen), _clock(clock), _pointers(*this, clock) {}

  // Follows the screen's size and passes the touches on.
  void RunFrame(std::span<const Touch> touches);
  // The phone's back button, or Escape: taps on the close button of what lies on top. False when nothing on
  // the screen has one. One that is hidden, or cannot be pressed now, counts as well.
  bool GoBack();
  // The mouse wheel: what lies at a pixel is to move to another one, as far as its list goes.
  void Scroll(const glm::vec2& from, const glm::vec2& to);
  // The length of a unit of a canvas, in pixels.
  float Unit() const;
  Pointers& GetPointers() { return _pointers; }
  // Known while a weighty button is active.
  const RecentTargets& GetRecentTargets() const { return _recentTargets; }
  // To be called after a change of language.
  void FollowLanguage();

  // What is seen, from back to front. The lists stay as they are until the next call.
  std::vector<const PaintedCanvas*> Paint();
  // What takes touches at a pixel, from front to back.
  std::vector<SceneObject*> HitsAt(const glm::vec2& pixel);

  // The path names the element and some of those above it, as in "SettingsPanel/Close" or, of several,
  // "Cards/Card[2]/Buy". Throws in words when there is no such element, or it is hidden.
  SceneObject& FindElement(const std::string& path);
  // Where a player would tap on it to press it. Throws in words when he could not.
  glm::vec2 FindTapPoint(const std::string& path);

  // Canvases add themselves.
  void Add(Canvas& canvas) { _canvases.push_back(canvas); }

 private:
  // The canvases that can be seen and have a place in the order, from back to front.
  std::vector<Canvas*> SortedCanvases();
  void WatchWeightyButtons();

  Scene& _scene;
  const Screen& _screen;
  const Clock& _clock;
  glm::vec2 _laidOutFor{0};
  std::vector<Ref<Canvas>> _canvases;
  Pointers _pointers;
  RecentTargets _recentTargets;
};

}  // namespace Engine

#pragma once

#include <glm/vec2.hpp>

#include "Main/Host/DisplayHost.h"

union SDL_Event;
struct SDL_KeyboardEvent;
struct SDL_MouseWheelEvent;

namespace Varnholt {

// Runs the game in a window. The mouse is one finger; real fingers work as well.
class DesktopHost final : public DisplayHost {
 public:
  // A screen of its own keeps its size, however large the window is that shows it.
  DesktopHost(Engine::Application& application, bool hasOwnScreen);

  double BeginFrame() override;
  void EndFrame() override;

 private:
  void Handle(const SDL_Event& event);
  void Scroll(const SDL_MouseWheelEvent& wheel);
  void HandleKey(const SDL_KeyboardEvent& event);
  void HandleWindow(int event);
  // Converts from the window's points, which lie below its top left corner, to the screen's pixels.
  glm::vec2 ToScreen(float x, float y) const;
  void FollowScreen();

  bool _hasOwnScreen;
};

}  // namespace Varnholt

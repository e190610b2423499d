#pragma once

#include "Engine/App/Display.h"
#include "Main/Host/Host.h"
#include "Main/Host/SleeplessClock.h"

union SDL_Event;

namespace Varnholt {

// Runs the game in a window. The mouse is one finger; real fingers work as well.
class DesktopHost final : public Host {
 public:
  // A screen of its own keeps its size, however large the window is that shows it.
  DesktopHost(Engine::Application& application, bool hasOwnScreen);
  ~DesktopHost() override;

  double BeginFrame() override;
  void SaveNextFrame(const std::filesystem::path& pngFile) override { _file = pngFile; }
  Engine::Display& Measure(bool isMeasured) override;
  void EndFrame() override;

 private:
  void Handle(const SDL_Event& event);
  void HandleWindow(int event);
  // From the window's points, which lie below its top left corner, to the screen's pixels.
  glm::vec2 ToScreen(float x, float y) const;
  void FollowScreen();

  Engine::Application& _application;
  bool _hasOwnScreen;
  Engine::Display _display;
  std::filesystem::path _file;
  SleeplessClock::time_point _frameStart;
};

}  // namespace Varnholt

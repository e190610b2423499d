#pragma once

#include "Engine/App/Display.h"
#include "Main/Host/Host.h"
#include "Main/Host/SleeplessClock.h"

namespace Varnholt {

// Shows each frame to a player, and lets him hear the game.
class DisplayHost : public Host {
 public:
  ~DisplayHost() override;

  double BeginFrame() override;
  void SaveNextFrame(const std::filesystem::path& pngFile) override { _file = pngFile; }
  Engine::Display& Measure(bool isMeasured) override;
  void EndFrame() override;

 protected:
  DisplayHost(Engine::Application& application, glm::ivec2 windowSize);

  Engine::Application& Game() const { return _application; }
  const Engine::GraphicsWindow& Window() const { return _display.Window(); }
  SleeplessClock::time_point FrameStart() const { return _frameStart; }

 private:
  Engine::Application& _application;
  Engine::Display _display;
  std::filesystem::path _file;
  SleeplessClock::time_point _frameStart;
};

}  // namespace Varnholt

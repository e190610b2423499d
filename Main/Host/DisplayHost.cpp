#include "Main/Host/DisplayHost.h"

#include <utility>

#include "Engine/App/Application.h"

namespace Varnholt {

DisplayHost::DisplayHost(Engine::Application& application, glm::ivec2 windowSize)
    : _application(application),
      _display("Varnholt", windowSize, Engine::GraphicsWindow::Place::Desktop),
      _frameStart(SleeplessClock::now()) {
  _application.ShowOn(&_display);
  _application.GetMixer().OpenDevice();
}

DisplayHost::~DisplayHost() {
  _application.ShowOn(nullptr);
}

double DisplayHost::BeginFrame() {
  const SleeplessClock::time_point now = SleeplessClock::now();
  return std::chrono::duration<double>(now - std::exchange(_frameStart, now)).count();
}

Engine::Display& DisplayHost::Measure(bool isMeasured) {
  _display.CountWrites(isMeasured);
  return _display;
}

void DisplayHost::EndFrame() {
  if (_application.IsPaused() || _application.HasQuit()) return;
  if (!_file.empty()) _display.SaveFrame(std::exchange(_file, {}));
  _display.Present();
}

}  // namespace Varnholt

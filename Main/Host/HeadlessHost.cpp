#include "Main/Host/HeadlessHost.h"

#include "Engine/App/Application.h"

namespace Varnholt {

HeadlessHost::HeadlessHost(Engine::Application& application, bool hasDisplay) : _application(application) {
  if (!hasDisplay) return;
  const glm::ivec2 size(application.GetScreen().Size);
  _display = std::make_unique<Engine::Display>("Varnholt", size, Engine::GraphicsWindow::Place::Offscreen);
}

HeadlessHost::~HeadlessHost() {
  _application.ShowOn(nullptr);
}

void HeadlessHost::SaveNextFrame(const std::filesystem::path& pngFile) {
  _file = pngFile;
  _application.ShowOn(_display.get());
}

Engine::Display& HeadlessHost::Measure(bool isMeasured) {
  _drawsAll = isMeasured;
  _display->CountWrites(isMeasured);
  _application.ShowOn(isMeasured ? _display.get() : nullptr);
  return *_display;
}

void HeadlessHost::EndFrame() {
  if (_file.empty()) return;
  if (!_drawsAll) {
    _application.ShowOn(nullptr);
    _display->DrawWhatIsMissing(_application);
  }
  _display->SaveFrame(std::exchange(_file, {}));
}

}  // namespace Varnholt

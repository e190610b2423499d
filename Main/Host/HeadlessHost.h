#pragma once

#include <memory>

#include "Engine/App/Display.h"
#include "Main/Host/Host.h"

namespace Varnholt {

// Runs the game without a window. Each frame takes a sixtieth of a second of game time, and as little real
// time as the machine needs. Only the frames that somebody wants to see are drawn.
class HeadlessHost final : public Host {
 public:
  // Without `hasDisplay` no frame can be saved.
  HeadlessHost(Engine::Application& application, bool hasDisplay);
  ~HeadlessHost() override;

  double BeginFrame() override { return 1.0 / 60; }
  bool HasEvenFrames() const override { return true; }
  void SaveNextFrame(const std::filesystem::path& pngFile) override;
  Engine::Display& Measure(bool isMeasured) override;
  void EndFrame() override;

 private:
  Engine::Application& _application;
  std::unique_ptr<Engine::Display> _display;
  std::filesystem::path _file;
  bool _drawsAll = false;
};

}  // namespace Varnholt

#include "Main/Host/Platform.h"

#include <emscripten.h>

#include <array>
#include <stdexcept>

#include "Engine/App/ApplicationInfo.h"
#include "Main/Host/Browser/App.h"
#include "Main/Host/Browser/AppNotifications.h"
#include "Main/Host/Browser/BrowserHost.h"
#include "Main/Host/Browser/Page.h"
#include "Main/Host/Options.h"

namespace Varnholt {
namespace {

std::function<bool()> runFrame;

}  // namespace

void DescribeDevice(Engine::ApplicationInfo& info) {
  std::array<char, 32> system;
  PageTellsSystem(system.data(), system.size());
  info.OperatingSystem = system.data();
}

std::unique_ptr<Engine::Notifications> OpenNotifications(const Engine::MainThread& thread) {
  if (!HasApp()) return nullptr;
  return std::make_unique<AppNotifications>(thread);
}

std::unique_ptr<Host> OpenHost(Engine::Application& application, const Options&) {
  return std::make_unique<BrowserHost>(application);
}

void RunFrames(std::function<bool()> run) {
  if (HasPage()) {
    runFrame = std::move(run);
    return PageBegins();
  }
  while (run()) {
  }
}

void StartAgain(char**, std::vector<std::string>) {
  if (!HasPage()) throw std::runtime_error("Only a page can start the game again");
  PageLoadsAgain();
}

void TellFailure(const std::string& message) {
  PageFails(message.c_str());
}

}  // namespace Varnholt

// Gives whether another frame shall follow.
extern "C" EMSCRIPTEN_KEEPALIVE bool RunFrame() {
  try {
    return Varnholt::runFrame();
  } catch (const std::exception& error) {
    Varnholt::TellFailure(error.what());
    return false;
  }
}

#include "Main/Host/Platform.h"

#include <fmt/core.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "Engine/App/ApplicationInfo.h"
#include "Engine/Services/Notifications.h"
#include "Main/Host/Desktop/DesktopHost.h"
#include "Main/Host/Options.h"

namespace Varnholt {

void DescribeDevice(Engine::ApplicationInfo& info) {
  utsname system{};
  if (uname(&system) != 0) return;
  info.DeviceName = system.nodename;
  info.OperatingSystem = fmt::format("{} {}/{}", system.sysname, system.release, system.machine);
}

std::unique_ptr<Engine::Notifications> OpenNotifications(const Engine::MainThread&) {
  return nullptr;
}

std::unique_ptr<Host> OpenHost(Engine::Application& application, const Options& options) {
  return std::make_unique<DesktopHost>(application, options.Screen.has_value());
}

void RunFrames(std::function<bool()> runFrame) {
  while (runFrame()) {
  }
}

void StartAgain(char** arguments, std::vector<std::string> more) {
  std::vector<char*> all;
  for (; *arguments; ++arguments) all.push_back(*arguments);
  for (std::string& argument : more) all.push_back(argument.data());
  all.push_back(nullptr);
  execv("/proc/self/exe", all.data());
  throw std::system_error(errno, std::generic_category(), "The game cannot start again");
}

void TellFailure(const std::string& message) {
  fmt::print(stderr, "error: {}\n", message);
}

}  // namespace Varnholt

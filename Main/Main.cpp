#include <fmt/core.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <memory>
#include <random>
#include <system_error>

#include "BuildNumber.h"
#include "Engine/App/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Storage/Files.h"
#include "Main/Host/DesktopHost.h"
#include "Main/Host/DeviceClock.h"
#include "Main/Host/HeadlessHost.h"
#include "Main/Host/Options.h"
#include "Main/Panels/ServicePanels.h"
#include "Main/Play/PlayScript.h"
#ifdef VARNHOLT_DEBUG_PAGES
#include "App/DebugPages/DebugProvider.h"
#endif

namespace Varnholt {
namespace {

void PrepareFolder(const std::filesystem::path& folder) {
  std::filesystem::create_directories(folder);
  if (access(folder.c_str(), R_OK | W_OK | X_OK) == 0) return;
  throw std::system_error(
      errno, std::generic_category(),
      fmt::format("No game can be saved in {}; choose another --data-dir", folder.string()));
}

void Apply(const Options& options, Engine::Application& application) {
  application.Info().Version = fmt::format("1.0.{}", BuildNumber);
  application.Info().IsOnline = !options.IsOffline;
  application.Info().RemoteConfig = options.RemoteConfig;
  if (options.Screen) application.GetScreen() = *options.Screen;
  if (options.Start) {
    application.GetClock().SetUtc(options.Start->Utc);
    application.GetClock().SetZoneOffset(options.Start->ZoneOffset);
  }
  // Every player gets chances of his own, every headless run the same.
  const uint64_t seed = options.Seed.value_or(options.IsHeadless ? 1 : std::random_device()());
  application.GetRuleChance() = Engine::Random(seed);
  application.GetLookChance() = Engine::Random(seed + 1);
}

// A model that brings no camera stands on a table and looks into one.
void Show(const std::string& prefab, Engine::Application& application) {
  Engine::SceneObject& root = application.GetScene().Root();
  Engine::SceneObject& shown = application.GetAssets().Get<Engine::Prefab>(prefab)->Instantiate(root);
  if (!shown.FindInTree<Engine::Model>() || shown.FindInTree<Engine::Camera>()) return;
  application.GetAssets().Get<Engine::Prefab>("ShowTable")->Instantiate(root);
  shown.GetTransform().SetLocalAngles({0, 158, 0});
}

// Gives what the program is to be started with again, if it is.
std::optional<std::vector<std::string>> Run(const Options& options) {
  PrepareFolder(options.DataFolder);
  const Engine::FolderLock lock(options.DataFolder);
  Engine::Application application({options.ContentFolder, options.DataFolder});
  Apply(options, application);
  Show(options.Scene, application);
  application.GetAssets().Get<Engine::Prefab>("ServicePanels")->Instantiate(application.GetScene().Root());
#ifdef VARNHOLT_DEBUG_PAGES
  if (options.Scene == "Game") DebugProvider::AddTo(application.GetScene().Root());
#endif
  if (options.Script.empty()) ServicePanels::AskThePlayer(application.GetServiceCalls());

  std::unique_ptr<PlayScript> script;
  if (!options.Script.empty())
    script = std::make_unique<PlayScript>(options.Script, application, options.FirstScriptLine);
  std::unique_ptr<Host> host;
  if (options.IsHeadless) {
    host = std::make_unique<HeadlessHost>(application, script->WantsPictures());
  } else {
    host = std::make_unique<DesktopHost>(application, options.Screen.has_value());
  }
  // A headless game has a time of its own.
  std::unique_ptr<DeviceClock> deviceClock;
  if (!options.IsHeadless && !options.Start)
    deviceClock = std::make_unique<DeviceClock>(application.GetClock());

  while (!application.HasQuit()) {
    const double elapsed = host->BeginFrame();
    if (deviceClock) deviceClock->Follow(elapsed);
    if (script) script->BeginFrame(*host);
    if (options.IsHeadless && script->IsOver()) application.Quit();
    application.RunFrame(elapsed);
    host->EndFrame();
  }
  if (!application.Failure().empty()) {
    host->ShowFailure(application.Failure());
    throw std::runtime_error(application.Failure());
  }
  if (!application.ShallRestart()) return std::nullopt;
  std::vector<std::string> more;
  if (script) more.insert(more.end(), {"--play-from", std::to_string(script->Position())});
  if (options.IsHeadless) more.insert(more.end(), {"--time", ToTimeText(application.GetClock())});
  return more;
}

// Takes the place of this program. Of two equal options the later counts.
void StartAgain(char** arguments, std::vector<std::string> more) {
  std::vector<char*> all;
  for (; *arguments; ++arguments) all.push_back(*arguments);
  for (std::string& argument : more) all.push_back(argument.data());
  all.push_back(nullptr);
  execv("/proc/self/exe", all.data());
  throw std::system_error(errno, std::generic_category(), "The game cannot start again");
}

}  // namespace
}  // namespace Varnholt

int main(int count, char** arguments) {
  // What a script has told is there for others at once, whatever ends the program.
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
  try {
    const Varnholt::Options options = Varnholt::ParseOptions({arguments + 1, arguments + count});
    if (options.WantsHelp) {
      fmt::print("{}", Varnholt::OptionsHelp());
    } else if (auto more = Varnholt::Run(options)) {
      Varnholt::StartAgain(arguments, std::move(*more));
    }
    return 0;
  } catch (const std::exception& error) {
    fmt::print(stderr, "error: {}\n", error.what());
    return 1;
  }
}

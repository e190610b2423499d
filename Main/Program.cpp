#include "Main/Program.h"

#include <fmt/core.h>
#include <unistd.h>

#include <cerrno>
#include <random>
#include <stdexcept>
#include <system_error>

#include "BuildNumber.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/Prefab.h"
#include "Main/Host/HeadlessHost.h"
#include "Main/Host/Platform.h"
#include "Main/Host/RealServices.h"
#include "Main/Panels/ServicePanels.h"
#ifdef VARNHOLT_DEBUG_PAGES
#include "App/DebugPages/DebugProvider.h"
#endif

namespace Varnholt {
namespace {

const std::filesystem::path& Prepared(const std::filesystem::path& folder) {
  std::filesystem::create_directories(folder);
  if (access(folder.c_str(), R_OK | W_OK | X_OK) == 0) return folder;
  throw std::system_error(
      errno, std::generic_category(),
      fmt::format("No game can be saved in {}; choose another --data-dir", folder.string()));
}

}  // namespace

Program::Program(const Options& options)
    : _isHeadless(options.IsHeadless),
      _lock(Prepared(options.DataFolder)),
      _application({options.ContentFolder, options.DataFolder}) {
  Apply(options);
#ifndef VARNHOLT_DEBUG_PAGES
  // Cheats must not reach a real store, and scripts tell the stand-ins what to answer.
  if (options.Script.empty()) ConnectServices(_application);
#endif
  Show(options.Scene);
  _application.GetAssets().Get<Engine::Prefab>("ServicePanels")->Instantiate(_application.GetScene().Root());
#ifdef VARNHOLT_DEBUG_PAGES
  if (options.Scene == "Game") DebugProvider::AddTo(_application.GetScene().Root());
#endif
  if (options.Script.empty()) {
    ServicePanels::AskThePlayer(_application.GetServiceCalls());
  } else {
    _script = std::make_unique<PlayScript>(options.Script, _application, options.FirstScriptLine);
  }
  if (_isHeadless) {
    _host = std::make_unique<HeadlessHost>(_application, _script->WantsPictures());
  } else {
    _host = OpenHost(_application, options);
    if (!options.Start) _deviceClock.emplace(_application.GetClock());
  }
}

void Program::Apply(const Options& options) {
  DescribeDevice(_application.Info());
  _application.Info().Version = fmt::format("1.0.{}", BuildNumber);
  _application.Info().IsOnline = !options.IsOffline;
  _application.Info().RemoteConfig = options.RemoteConfig;
  if (auto notifications = OpenNotifications(_application.GetMainThread()))
    _application.GetServices().Notifications = std::move(notifications);
  if (options.Screen) _application.GetScreen() = *options.Screen;
  if (options.Start) {
    _application.GetClock().SetUtc(options.Start->Utc);
    _application.GetClock().SetZoneOffset(options.Start->ZoneOffset);
  }
  // Every player gets chances of his own, every headless run the same.
  const uint64_t seed = options.Seed.value_or(_isHeadless ? 1 : std::random_device()());
  _application.GetRuleChance() = Engine::Random(seed);
  _application.GetLookChance() = Engine::Random(seed + 1);
}

// A model that brings no camera stands on a table and looks into one.
void Program::Show(const std::string& prefab) {
  Engine::SceneObject& root = _application.GetScene().Root();
  Engine::SceneObject& shown = _application.GetAssets().Get<Engine::Prefab>(prefab)->Instantiate(root);
  if (!shown.FindInTree<Engine::Model>() || shown.FindInTree<Engine::Camera>()) return;
  _application.GetAssets().Get<Engine::Prefab>("ShowTable")->Instantiate(root);
  shown.GetTransform().SetLocalAngles({0, 158, 0});
}

bool Program::RunFrame() {
  const double elapsed = _host->BeginFrame();
  if (_deviceClock) _deviceClock->Follow(elapsed);
  if (_script) FollowScript();
  _application.RunFrame(elapsed);
  _host->EndFrame();
  if (!_application.HasQuit()) return true;
  if (_application.Failure().empty()) return false;
  throw std::runtime_error(_application.Failure());
}

// A game whose script fails ends as any other, so that it saves what it can.
void Program::FollowScript() {
  try {
    _script->BeginFrame(*_host);
    if (_isHeadless && _script->IsOver()) _application.Quit();
  } catch (const std::exception& error) {
    _application.Fail(error.what());
  }
}

std::optional<std::vector<std::string>> Program::RestartArguments() {
  if (!_application.ShallRestart()) return std::nullopt;
  std::vector<std::string> more;
  if (_script) more.insert(more.end(), {"--play-from", std::to_string(_script->Position())});
  if (_isHeadless) more.insert(more.end(), {"--time", ToTimeText(_application.GetClock())});
  return more;
}

}  // namespace Varnholt

#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/App/Application.h"
#include "Engine/Storage/Files.h"
#include "Main/Host/DeviceClock.h"
#include "Main/Host/Host.h"
#include "Main/Host/Options.h"
#include "Main/Play/PlayScript.h"

namespace Varnholt {

// The game from its start to its end. The platform decides when a frame runs.
class Program {
 public:
  explicit Program(const Options& options);

  // Gives false once the game has ended. Throws when it could not go on.
  bool RunFrame();
  // More arguments to begin anew with, if somebody asked for that.
  std::optional<std::vector<std::string>> RestartArguments();

 private:
  void Apply(const Options& options);
  void Show(const std::string& prefab);
  void FollowScript();

  // A headless game has a time of its own, and ends with its script.
  const bool _isHeadless;
  const Engine::FolderLock _lock;
  Engine::Application _application;
  std::unique_ptr<PlayScript> _script;
  std::unique_ptr<Host> _host;
  std::optional<DeviceClock> _deviceClock;
};

}  // namespace Varnholt

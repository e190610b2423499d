#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Services/BackEnd.h"
#include "KW/Logger/ModuleLogger.h"

namespace Engine {
class Record;
}

namespace KW {

struct GameServicesSettings {
  static const Engine::Record& Description();

  // Which of the servers to use: "production", or one to try things on.
  std::string Environment = "production";
  bool IsLogEnabled = true;
};

// Starts the core of the online services once for all who need it. Whoever asks hears of the outcome, also
// when the start was already under way; after a failure the next one to ask begins anew.
class GameServicesInitializer {
 public:
  // The services must outlive it.
  explicit GameServicesInitializer(Engine::OnlineServices& services) : _services(services) {
    _logger.LogLevel = Engine::LogSeverity::Info;
  }

  bool IsInitialized() const { return _services.State() == Engine::OnlineServicesState::Initialized; }
  // Before the first Init. A start that has begun keeps its environment.
  void Setup(GameServicesSettings settings);
  // One of them is called, once, and perhaps at once.
  void Init(std::function<void()> onSuccess, std::function<void(const std::string& error)> onFail);

 private:
  struct Caller {
    std::function<void()> OnSuccess;
    std::function<void(const std::string&)> OnFail;
  };

  void Start();
  void ReportSuccess();
  void ReportFailure(const std::string& error);

  Engine::OnlineServices& _services;
  std::optional<GameServicesSettings> _settings;
  std::vector<Caller> _callers;
  bool _isStarting = false;
  ModuleLogger _logger{"[KW.KWGameServices] "};
  // The answer may come later than the end of this object.
  std::shared_ptr<bool> _life = std::make_shared<bool>();
};

}  // namespace KW

#pragma once

#include <functional>
#include <optional>
#include <string>

#include "Engine/Core/Signal.h"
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

// Starts the core of the online services once for all parts that need it. Each caller hears of the outcome,
// also when the start was already under way; after a failure the next call begins anew.
class GameServicesInitializer {
 public:
  // The services must outlive it.
  GameServicesInitializer(Engine::OnlineServices& services, const Engine::MainThread& mainThread)
      : _services(services), _mainThread(mainThread) {
    _logger.LogLevel = Engine::LogSeverity::Info;
  }

  bool IsInitialized() const { return _services.State() == Engine::OnlineServicesState::Initialized; }
  // To be called before the first Init. A start that has begun keeps its environment.
  void Setup(GameServicesSettings settings);
  // One of the callbacks is called, once, and perhaps at once.
  void Init(std::function<void()> onSuccess, std::function<void(const std::string& error)> onFail);
  // The same as a future.
  Engine::Future<Engine::Done> InitAsync();

  // For those who wait for a start that others ask for. Each subscriber hears of the next outcome only.
  Engine::Signal<> OnInit{Name};
  Engine::Signal<std::string> OnInitFail{Name};

 private:
  static constexpr const char* Name = "GameServices";

  void Start();
  template <class... Args>
  void Report(const Engine::Signal<Args...>& outcome, const Args&... args);
  void ReportSuccess();
  void ReportFailure(const std::string& error);

  Engine::OnlineServices& _services;
  Engine::MainThread _mainThread;
  std::optional<GameServicesSettings> _settings;
  // Those who called Init, until the next outcome.
  Engine::Subscriptions _callers;
  bool _isStarting = false;
  ModuleLogger _logger{"[KW.KWGameServices] "};
  // The answer may come later than the end of this object.
  std::shared_ptr<bool> _life = std::make_shared<bool>();
};

}  // namespace KW

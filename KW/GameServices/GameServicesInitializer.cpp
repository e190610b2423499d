#include "KW/GameServices/GameServicesInitializer.h"

#include "Engine/Records/Record.h"

namespace KW {

DESCRIBE(GameServicesSettings, Environment, IsLogEnabled);

void GameServicesInitializer::Setup(GameServicesSettings settings) {
  _logger.LogEnabled = settings.IsLogEnabled;
  _settings = std::move(settings);
  if (_services.State() != Engine::OnlineServicesState::Uninitialized) {
    _logger.LogError(
        "GameServices Setup method is ignored, because game services initialization already started");
  }
}

void GameServicesInitializer::Init(std::function<void()> onSuccess,
                                   std::function<void(const std::string&)> onFail) {
  _callers.push_back({std::move(onSuccess), std::move(onFail)});
  if (IsInitialized()) {
    _logger.LogWarning("GameServices already initialized");
    ReportSuccess();
  } else if (!_settings) {
    ReportFailure("Settings is null! Use 'Setup' method before 'Init'");
  } else if (_isStarting) {
    _logger.LogWarning("GameServices initializing is in process already");
  } else {
    Start();
  }
}

void GameServicesInitializer::Start() {
  _isStarting = true;
  const auto end = [this, life = std::weak_ptr(_life)](const Engine::Outcome<Engine::Done>& start) {
    if (life.expired()) return;
    _isStarting = false;
    if (start) {
      ReportSuccess();
    } else {
      ReportFailure(start.Error);
    }
  };
  try {
    _services.Start(_settings->Environment).Then(end);
  } catch (const std::exception& error) {
    end({.Error = error.what()});
  }
}

void GameServicesInitializer::ReportSuccess() {
  _logger.Log("GameServices initialization success");
  for (const Caller& caller : std::exchange(_callers, {})) {
    if (caller.OnSuccess) Engine::Guard("GameServices", caller.OnSuccess);
  }
}

void GameServicesInitializer::ReportFailure(const std::string& error) {
  _logger.LogError("GameServices initialization failed: " + error);
  for (const Caller& caller : std::exchange(_callers, {})) {
    if (caller.OnFail) Engine::Guard("GameServices", [&] { caller.OnFail(error); });
  }
}

}  // namespace KW

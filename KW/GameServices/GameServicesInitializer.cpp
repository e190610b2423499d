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
  if (onSuccess) _callers += OnInit.Subscribe(std::move(onSuccess));
  if (onFail) _callers += OnInitFail.Subscribe(std::move(onFail));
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

Engine::Future<Engine::Done> GameServicesInitializer::InitAsync() {
  const Engine::Promise<Engine::Done> promise(_mainThread);
  Init([promise] { promise.Succeed({}); }, [promise](const std::string& error) { promise.Fail(error); });
  return promise.GetFuture();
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

// A caller that asks again out of its callback waits for the next outcome.
template <class... Args>
void GameServicesInitializer::Report(const Engine::Signal<Args...>& outcome, const Args&... args) {
  const Engine::Signal<Args...> told = outcome;
  const Engine::Subscriptions callers = std::exchange(_callers, {});
  OnInit = Engine::Signal<>(Name);
  OnInitFail = Engine::Signal<std::string>(Name);
  told.Publish(args...);
}

void GameServicesInitializer::ReportSuccess() {
  _logger.Log("GameServices initialization success");
  Report(OnInit);
}

void GameServicesInitializer::ReportFailure(const std::string& error) {
  _logger.LogError("GameServices initialization failed: " + error);
  Report(OnInitFail, error);
}

}  // namespace KW

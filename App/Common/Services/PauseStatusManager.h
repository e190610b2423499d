#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"

namespace Engine {
class Application;
}

namespace Varnholt::Common {

// Why the game rests. Each subscriber knows which reasons matter to it.
struct PauseStatus {
  // An ad is being shown.
  bool AdsPause = false;
  // The application is in the background.
  bool FocusPause = false;
  bool GamePause = false;

  friend bool operator==(const PauseStatus&, const PauseStatus&) = default;
};

class PauseStatusManager final : public IManager, public IClientResettableModule {
 public:
  void Init(Engine::Application& application);

  const PauseStatus& GetPauseStatus() const { return _status.Get(); }
  // Calls back at once, then whenever a reason comes, goes or is confirmed.
  [[nodiscard]] Engine::Subscription Subscribe(std::function<void(const PauseStatus&)> callback) {
    return _status.Subscribe(std::move(callback));
  }

  void PauseGame() { Set(&PauseStatus::GamePause, true); }
  void UnPauseGame() { Set(&PauseStatus::GamePause, false); }
  void OnAdsStart() { Set(&PauseStatus::AdsPause, true); }
  void OnAdsFinish() { Set(&PauseStatus::AdsPause, false); }

  // Forgets the subscribers, but not why the game rests.
  void Reset() override { _status = Engine::Property<PauseStatus>(_status.Get()); }

 private:
  void Set(bool PauseStatus::*reason, bool isGiven);

  Engine::Property<PauseStatus> _status;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Common

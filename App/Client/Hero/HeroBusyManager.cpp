#include "App/Client/Hero/HeroBusyManager.h"

#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Bonuses/BonusType.h"

namespace Varnholt::Client {

using namespace Common;

void HeroBusyManager::SetWorld(Engine::World& world) {
  Reset();
  _world = world;
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  const auto count = [this](bool isOpen) {
    return [this, isOpen](const WindowBase* window) {
      if (window->KeepsHeroBusy()) SetBusy(isOpen);
    };
  };
  _subscriptions += windows.Opened.Subscribe(count(true));
  _subscriptions += windows.Closed.Subscribe(count(false));
  _subscriptions += ManagerFactory::Get<PauseStatusManager>().Subscribe(
      [this](const PauseStatus& status) { OnPauseChange(status.AdsPause || status.GamePause); });
  // Bonuses of the save that keep the hero busy began before anybody counted, and each of them will end.
  for (auto [bonus, data] : world.Query<const C_BonusData>()) {
    if (data.BonusType == BonusType::BusyTime) SetBusy(true);
  }
}

void HeroBusyManager::SetBusy(bool isBusy) {
  if (!_world) return;
  _reasons += isBusy ? 1 : -1;
  const Engine::Entity hero = _world->SingleEntity<C_HeroTag>();
  _world->At<C_IsBusy>(hero).Reasons = _reasons;
  _world->Enable<C_IsBusy>(hero, _reasons != 0);
}

void HeroBusyManager::SetBusyInScene(bool isBusy) {
  if (std::exchange(_isBusyInScene, isBusy) != isBusy) SetBusy(isBusy);
}

void HeroBusyManager::OnPauseChange(bool isPaused) {
  if (std::exchange(_isBusyBecauseOfPause, isPaused) != isPaused) SetBusy(isPaused);
}

void HeroBusyManager::Reset() {
  _subscriptions.Clear();
  _world = nullptr;
  _reasons = 0;
  _isBusyBecauseOfPause = _isBusyInScene = false;
}

}  // namespace Varnholt::Client

#include "App/Client/Connection/GameWithInternetManager.h"

#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;

void GameWithInternetManager::Init(const Services& services) {
  _services = std::make_unique<Services>(services);
}

void GameWithInternetManager::StartWatching() {
  _connectionChanges = {};
  if (!_services || _services->Config.PlayWithoutInternet) return;
  _connectionChanges =
      _services->Connection.Subscribe([this](bool isConnected) { OnInternetStatusChanged(isConnected); });
  // The connection may have changed while nobody listened.
  const bool isConnected = _services->Connection.IsConnected();
  if (isConnected != _isConnected) OnInternetStatusChanged(isConnected);
  // The journey has closed the popup that the game rests behind.
  if (_services->Pause.GetPauseStatus().GamePause) CheckAtOnce();
}

void GameWithInternetManager::OnInternetStatusChanged(bool isConnected) {
  _isConnected = isConnected;
  // Once the player has tried again, he need not do so a second time.
  if (!isConnected || _hasTriedAgain) _needsCheck = true;
  if (isConnected) return;
  _lostAt = _services->Clock.UtcNow();
}

void GameWithInternetManager::Update() {
  if (!_needsCheck || !_connectionChanges.IsActive()) return;
  if (_isConnected) {
    _needsCheck = _hasTriedAgain = false;
    // Without a rest there is no popup, and closing would take another warning away.
    if (!_services->Pause.GetPauseStatus().GamePause) return;
    _services->Pause.UnPauseGame();
    _services->Popup.Close();
    return;
  }
  if (!_services->Connection.HasChecked()) return;
  const double secondsWithout = (_services->Clock.UtcNow() - _lostAt).Seconds();
  if (secondsWithout <= _services->Config.InternetTimeoutTimeInSeconds) return;
  _needsCheck = false;
  _services->Pause.PauseGame();
  _services->Popup.Open([this] { RecheckInternet(); });
}

void GameWithInternetManager::RecheckInternet() {
  _services->Connection.RequestCommonCheck();
  _hasTriedAgain = true;
  CheckAtOnce();
}

// While there is no connection, the next update brings the popup back.
void GameWithInternetManager::CheckAtOnce() {
  _needsCheck = true;
  _lostAt = {};
}

}  // namespace Varnholt::Client

#pragma once

#include <functional>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class Clock;
}
namespace Varnholt::Common {
struct InternetConfig;
class PauseStatusManager;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Watches the connection while someone listens.
class IConnectionWatch {
 public:
  virtual ~IConnectionWatch() = default;

  virtual bool IsConnected() const = 0;
  // Whether the first check is over. Until then there is no connection, but nobody misses one either.
  virtual bool HasChecked() const = 0;
  // Calls back only when the connection comes or goes.
  [[nodiscard]] virtual Engine::Subscription Subscribe(std::function<void(bool isConnected)> callback) = 0;
  // Checks the connection at once instead of in a while.
  virtual void RequestCommonCheck() = 0;
};

// The window that asks for a connection. The player can only close it by trying again.
class INoInternetPopup {
 public:
  virtual ~INoInternetPopup() = default;

  virtual void Open(std::function<void()> onTryAgain) = 0;
  // Does nothing when it is closed.
  virtual void Close() = 0;
};

// A game that needs a connection and has had none for too long rests until the player has tried again and the
// connection is back.
class GameWithInternetManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // All services must outlive the manager. The config may change while the game runs.
  struct Services {
    const Common::InternetConfig& Config;
    const Engine::Clock& Clock;
    Common::PauseStatusManager& Pause;
    IConnectionWatch& Connection;
    INoInternetPopup& Popup;
  };
  void Init(const Services& services);

  // To be called for each new world of the client. Without services the game needs no connection.
  void StartWatching();
  void Update();
  void Reset() override { _connectionChanges = {}; }

 private:
  void OnInternetStatusChanged(bool isConnected);
  void RecheckInternet();
  void CheckAtOnce();

  std::unique_ptr<Services> _services;
  Engine::Subscription _connectionChanges;
  bool _isConnected = true;
  // Whether the next updates have something to decide, and since when the connection is missing.
  bool _needsCheck = false;
  bool _hasTriedAgain = false;
  Engine::DateTime _lostAt;
};

}  // namespace Varnholt::Client

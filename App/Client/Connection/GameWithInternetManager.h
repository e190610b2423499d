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
  // Told of changes only.
  [[nodiscard]] virtual Engine::Subscription Subscribe(std::function<void(bool isConnected)> callback) = 0;
  // Looks again at once instead of in a while.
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

// The game may need a connection. Without one for too long it rests until the player has tried again and
// there is one.
class GameWithInternetManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // All must outlive the manager. The config may change while the game runs.
  struct Services {
    const Common::InternetConfig& Config;
    const Engine::Clock& Clock;
    Common::PauseStatusManager& Pause;
    IConnectionWatch& Connection;
    INoInternetPopup& Popup;
  };
  void Init(const Services& services);

  // For each new world of the client. Without services the game needs no connection.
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

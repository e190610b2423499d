#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "App/Client/Connection/GameWithInternetManager.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Core/Signal.h"

namespace Engine {
class Reachability;
}

namespace Varnholt::Client {

// Tells whether the device can reach the internet: it can while one of several addresses answers.
class EthernetConnectionManager final : public Common::IManager,
                                        public Common::IClientResettableModule,
                                        public IConnectionWatch {
 public:
  using Interfaces = Common::Types<IConnectionWatch>;
  using Answer = std::function<void(bool isConnected)>;

  // Needs at least one address.
  void Initialize(Engine::Reachability& reachability, const std::vector<std::string>& addresses);

  // The watch: as long as someone listens, each address is asked again 20 seconds after its last answer. It
  // begins without a connection.
  bool IsConnected() const override { return _isConnected; }
  bool HasChecked() const override;
  [[nodiscard]] Engine::Subscription Subscribe(Answer callback) override {
    return _changed.Subscribe(std::move(callback));
  }
  void RequestCommonCheck() override { _isCheckRequested = true; }
  // To be called once a frame.
  void UpdateState();

  // Answers this caller once, at the latest after ten seconds, also while nobody listens.
  void RequestCheck(Answer callback);

  // Forgets all subscribers and callers.
  void Reset() override {
    _changed = Engine::Signal<bool>("Connection");
    _check = nullptr;
  }

 private:
  struct Address {
    std::string Link;
    bool IsAsked = false;
    bool IsReached = false;
    // In seconds since the start.
    double NextCheck = 0;
  };
  struct Check {
    std::vector<Answer> Waiting;
    size_t OpenRequests = 0;
  };

  void Ask(Address& address);
  void Judge();

  Engine::Reachability* _reachability = nullptr;
  std::vector<Address> _addresses;
  Engine::Signal<bool> _changed{"Connection"};
  bool _isConnected = false;
  bool _isCheckRequested = false;
  // The check that is running, or null. Who asks in the meantime gets its answer, too.
  std::shared_ptr<Check> _check;
};

}  // namespace Varnholt::Client

#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Services/ProductStore.h"

namespace Varnholt::Common {
class ConfigManager;
class IClientAdapter;
struct ProductDataExtended;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

struct PurchaseFailure {
  enum class Kind { UnknownProduct, CancelledByPlayer, StoreRefused };

  std::string InternalId;
  Kind Reason;
  std::string Message;
};

// Sells for real money. Products go by the game's own ids; what they are called in the store may be changed
// from afar at any time.
class ProductPurchaseManager final : public Common::IManager,
                                     public Common::IClientResettableModule,
                                     public Common::IInjectable {
 public:
  using SuccessCallback = std::function<void(const std::string& internalId)>;
  using FailureCallback = std::function<void(const PurchaseFailure&)>;

  // Connects to the store. Prices are known some time later, and only with a connection.
  ProductPurchaseManager();

  // As text in the player's currency. None while the store cannot tell: ask again.
  std::optional<std::string> PriceOf(const std::string& internalId) const;
  std::optional<std::string> PriceInStoreOf(const std::string& productId) const;
  // None when the store knows of no such subscription, or cannot tell.
  std::optional<Engine::SubscriptionRecord> SubscriptionOf(const std::string& internalId) const;

  // The server grants what was paid for, then `onSuccess` runs. What is paid while no map is played is
  // granted on the next one.
  void Buy(const std::string& internalId, SuccessCallback onSuccess = {}, FailureCallback onFailure = {});

  void SetWorld(Engine::World& world);
  void Reset() override { _isMapPlayed = false; }

 private:
  struct Paid {
    std::string InternalId;
    SuccessCallback OnSuccess;
  };

  void Inject(Common::DiContext& services) override;
  const Common::ProductDataExtended* Find(const std::string& internalId) const;
  void TellAnalytics(const std::string& internalId) const;
  void Grant(const Paid& paid);

  Engine::ProductStore& _store;
  const Common::ConfigManager* _configs = nullptr;
  Common::IClientAdapter* _adapter = nullptr;
  bool _isMapPlayed = false;
  std::vector<Paid> _owed;
};

}  // namespace Varnholt::Client

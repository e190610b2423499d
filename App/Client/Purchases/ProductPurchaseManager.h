#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>

#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Engine/Records/Enum.h"
#include "Engine/Services/ProductStore.h"

namespace Varnholt::Common {
class ConfigManager;
class IClientAdapter;
struct ProductDataExtended;
struct ProductDeliveredNetworkMessage;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

DESCRIBED_ENUM(PurchaseFailureKind, UnknownProduct, CancelledByPlayer, StoreRefused, AlreadyBuying, NoAnswer);

struct PurchaseFailure {
  using Kind = PurchaseFailureKind;

  std::string InternalId;
  Kind Reason;
  std::string Message;

  // False when it was the player's own choice, or a second tap: the makers need not hear of that.
  bool IsFault() const { return Reason != Kind::CancelledByPlayer && Reason != Kind::AlreadyBuying; }
};

// Sells for real money. Products go by the game's own ids; what they are called in the store may be changed
// from afar at any time.
//
// A payment stays with the store until the server has granted and saved what it was for. What is still open,
// because the game ended or changed the map, is asked for again on each new map. Where the save of another
// account is played, what was bought in this one waits, except for what is owned for ever.
class ProductPurchaseManager final : public Common::IManager,
                                     public Common::IClientResettableModule,
                                     public Common::IInjectable {
 public:
  using SuccessCallback = std::function<void(const std::string& internalId)>;
  using FailureCallback = std::function<void(const PurchaseFailure&)>;

  // Connects to the store and tells it what is sold, as known by now. Prices are known some time later, and
  // only with a connection.
  ProductPurchaseManager();

  // Published after the `onFailure` of the purchase that failed.
  Engine::Signal<PurchaseFailure> Failed{"Failed purchase"};
  // Published with each product that was paid for, now, earlier or elsewhere, before the buyer is called
  // back: whoever else sells it stops. On a new map again, as long as the store lists it.
  Engine::Signal<std::string> Bought{"Purchase"};

  // The price as text in the player's currency. None while the store cannot tell it, or the days of a
  // subscription: ask again.
  std::optional<std::string> PriceOf(const std::string& internalId) const;
  std::optional<std::string> PriceInStoreOf(const std::string& productId) const;
  // Null when nothing is sold under this id.
  const Common::ProductDataExtended* FindProduct(const std::string& internalId) const;
  // "-30%"; empty when the product costs what it always costs.
  std::string DiscountOf(const std::string& internalId) const;
  // How long a subscription runs until it is paid for again. None while the store cannot tell.
  std::optional<int> DaysOf(const std::string& internalId) const;
  // Of all subscriptions that are sold or were, the one that runs longest. None when the store knows of none,
  // or cannot tell.
  std::optional<Engine::SubscriptionRecord> FindSubscription() const;

  // The server grants what was paid for, then `onSuccess` runs. What is paid while no map is played is
  // granted on the next one. Of each product, one purchase runs at a time. A store that is silent for long
  // counts as a failure with `NoAnswer`; how the purchase ends is told all the same. What was ordered with
  // the bonus of the first purchase brings it, also when another payment is faster.
  void Buy(const std::string& internalId, SuccessCallback onSuccess = {}, FailureCallback onFailure = {},
           bool hasBonus = false);

  // For a tap on a price that is switched off. If that is because its purchase runs, the player hears so, as
  // if he had tried to buy once more.
  void TellIfBuying(const std::string& internalId);
  // False also once the store has answered while the save of another account is played.
  bool IsBuying(const std::string& internalId) const { return _buying.contains(internalId); }

  // True once after the player got something that no callback of `Buy` could tell him of, because it was paid
  // for later or elsewhere.
  bool TakeNews() { return std::exchange(_hasNews, false); }

  void SetWorld(Engine::World& world);
  void Reset() override { _isMapPlayed = false; }

 private:
  void Inject(Common::DiContext& services) override;
  // What was paid for, as the game calls it now.
  std::string ProductOf(const Engine::StorePayment& payment) const;
  bool IsForThisAccount(const Engine::StorePayment& payment) const;
  void TellAnalytics(const Engine::StorePayment& payment) const;
  void RequestPaidProducts();
  void Finish(const Common::ProductDeliveredNetworkMessage& delivery);

  Engine::ProductStore& _store;
  const Common::ConfigManager* _configs = nullptr;
  Common::IClientAdapter* _adapter = nullptr;
  Engine::Subscription _arrivals, _deliveries;
  bool _isMapPlayed = false;
  // Products whose purchase runs, and whether somebody still waits for its end.
  std::map<std::string, bool> _buying;
  // Callbacks by the id of their payment. They wait until the product has been granted.
  std::map<std::string, SuccessCallback> _onSuccess;
  // Payments that the player knows of.
  std::set<std::string> _told;
  bool _hasNews = false;
  // Payments that this map's server has been asked to grant.
  std::set<std::string> _requested;
};

}  // namespace Varnholt::Client

#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/DateTime.h"
#include "Engine/Core/Future.h"
#include "Engine/Core/Signal.h"
#include "Engine/Services/ProductKind.h"

namespace Engine {

class Record;

// What a product costs, in the player's currency.
struct StorePrice {
  static const Record& Description();

  // As the store writes it for the player, in the language of his phone: "1 990,00 Ft".
  std::string Text;
  // The exact amount in millionths, whatever decimals the currency has, and the three letters of the
  // currency: 1990000000 and "HUF".
  int64_t Millionths = 0;
  std::string Currency;
};

// Money that the player has paid.
struct StorePayment {
  static const Record& Description();

  std::string Id;
  std::string Product;
  // What the game wrote on the order. Products may be renamed in the store while a payment is open. Empty
  // when the order was not placed in the game, or the store does not keep notes. A store that cannot keep the
  // whole note keeps none: a part of it names another account, and what was paid would never be granted.
  std::string Note;
  // It was finished before, and is still listed because the player owns for ever what he has paid for.
  bool IsRestored = false;
};

// What the store knows of a subscription. All times are UTC.
struct SubscriptionRecord {
  bool IsRunning = false;
  std::optional<DateTime> PurchaseDate;
  std::optional<DateTime> ExpiryDate;

  bool operator==(const SubscriptionRecord&) const = default;
};

// Sells products for real money. Products go by their id in the store.
//
// A payment stays open until the game finishes it, also over the end of the game. So whoever delivers what
// was paid for finishes it only when nothing can take it from the player any more.
class ProductStore {
 public:
  virtual ~ProductStore() = default;

  // Connects to the store, sooner or later, for all that the game may ask for. Ends when that is done.
  virtual Future<Done> Start(const std::map<std::string, ProductKind>& products) = 0;
  // None while the store cannot tell.
  virtual std::optional<StorePrice> PriceOf(const std::string& product) const = 0;
  // How many days a subscription runs until it is paid for again. None while the store cannot tell: until
  // then, the game does not sell it.
  virtual std::optional<int> DaysOf(const std::string& product) const = 0;
  // Asks the player, who may cancel. Where somebody else has to agree first, or the money takes days, the
  // answer waits until it is paid. Once the game has ended, `PaymentArrived` tells instead. The game then
  // knows nothing of the order: what can be owned only once, the store has to refuse a second time.
  virtual Future<StorePayment> Buy(const std::string& product, const std::string& note) = 0;
  // The first one paid comes first. None before the store is connected. What the player owns for ever stays
  // listed on all of his devices, always with the same id: it may still be new to the save that is played.
  // Renewals of a subscription are never listed.
  virtual const std::vector<StorePayment>& OpenPayments() const = 0;
  // There is an open payment that no `Buy` has told of, such as one with a code on the store's own page.
  Signal<> PaymentArrived{"Payment arrived"};
  virtual void Finish(const std::string& paymentId) = 0;
  // None when the player never had it or the store cannot tell: then what was known before still holds.
  virtual std::optional<SubscriptionRecord> SubscriptionOf(const std::string& product) const = 0;
};

}  // namespace Engine

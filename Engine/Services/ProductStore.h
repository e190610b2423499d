#pragma once

#include <optional>
#include <string>

#include "Engine/Core/DateTime.h"
#include "Engine/Core/Future.h"

namespace Engine {

// What the store knows of a subscription. All times are UTC.
struct SubscriptionRecord {
  bool IsRunning = false;
  std::optional<DateTime> PurchaseDate;
  std::optional<DateTime> ExpiryDate;
};

// Sells products for real money. Products go by their id in the store.
class ProductStore {
 public:
  virtual ~ProductStore() = default;

  // Connects to the store, sooner or later.
  virtual void Start() = 0;
  // In the player's currency. None while the store cannot tell.
  virtual std::optional<std::string> PriceOf(const std::string& product) const = 0;
  // Asks the player, who may cancel.
  virtual Future<Done> Buy(const std::string& product) = 0;
  // None when the player never had it or the store cannot tell: then what was known before still holds.
  virtual std::optional<SubscriptionRecord> SubscriptionOf(const std::string& product) const = 0;
};

}  // namespace Engine

#pragma once

#include <filesystem>
#include <map>

#include "Engine/Core/Clock.h"
#include "Engine/Records/Record.h"
#include "Engine/Services/ProductStore.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// What the store sells: the entries of Content/services/Products.json, by their id.
struct StoreProduct {
  static const Record& Description();

  std::string Price;
  // How long a subscription runs; 0 for all else.
  double Days = 0;
};

// What the player has bought, in a file of the store's own that outlives the game's saves.
struct StorePurchase {
  static const Record& Description();

  DateTime PurchaseDate;
  DateTime ExpiryDate;
};

// Operations: Start, Price, Buy, Subscription (fails: the store cannot tell).
class LocalStore final : public ProductStore {
 public:
  struct Files {
    std::filesystem::path Products;
    std::filesystem::path Purchases;
  };

  LocalStore(ServiceCalls& calls, const Clock& clock, Files files);

  void Start() override;
  std::optional<std::string> PriceOf(const std::string& product) const override;
  Future<Done> Buy(const std::string& product) override;
  std::optional<SubscriptionRecord> SubscriptionOf(const std::string& product) const override;

 private:
  void Connect(const Outcome<std::string>& end);
  void Deliver(const std::string& product);

  ServiceCalls& _calls;
  const Clock& _clock;
  Files _files;
  bool _isConnected = false;
  std::map<std::string, StoreProduct> _products;
  std::map<std::string, StorePurchase> _subscriptions;
};

}  // namespace Engine

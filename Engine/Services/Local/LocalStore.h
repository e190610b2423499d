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

  StorePrice Price;
  // How long a subscription runs before it is renewed; 0 for all else.
  int Days = 0;
};

// A subscription of the player.
struct StorePurchase {
  static const Record& Description();

  DateTime PurchaseDate;
  DateTime ExpiryDate;
};

// Remembers what the player has bought in files of its own, which outlive the game's saves.
//
// Operations: Start, Price (gives what the player reads), Buy, Subscription (fails: the store cannot tell),
// Renew (fails: the player has cancelled his subscription, which now comes to its end).
class LocalStore final : public ProductStore {
 public:
  struct Files {
    std::filesystem::path Products;
    std::filesystem::path Subscriptions;
    std::filesystem::path Payments;
  };

  LocalStore(ServiceCalls& calls, const Clock& clock, Files files);

  Future<Done> Start(const std::map<std::string, ProductKind>& products) override;
  std::optional<StorePrice> PriceOf(const std::string& product) const override;
  std::optional<int> DaysOf(const std::string& product) const override;
  Future<StorePayment> Buy(const std::string& product, const std::string& note) override;
  const std::vector<StorePayment>& OpenPayments() const override { return _payments; }
  void Finish(const std::string& paymentId) override;
  std::optional<SubscriptionRecord> SubscriptionOf(const std::string& product) const override;

 private:
  // Null while the store cannot tell.
  const StoreProduct* Find(const std::string& product) const;
  void Connect(const ServiceCalls::Parameters& products, const Promise<Done>& connected);
  void Open();
  StorePayment TakePayment(const std::string& product, const std::string& note);
  void Subscribe(const std::string& product, int days);
  DateTime EndOf(const std::string& product, const StorePurchase& purchase) const;
  void SetPayments(std::vector<StorePayment> payments);

  ServiceCalls& _calls;
  const Clock& _clock;
  Files _files;
  bool _isConnected = false;
  std::map<std::string, ProductKind> _kinds;
  std::map<std::string, StoreProduct> _products;
  std::map<std::string, StorePurchase> _subscriptions;
  std::vector<StorePayment> _payments;
};

}  // namespace Engine

#include "Engine/Services/Local/LocalStore.h"

#include <stdexcept>

#include "Engine/Records/Json.h"
#include "Engine/Storage/Files.h"

namespace Engine {

DESCRIBE(StoreProduct, Price, Days);
DESCRIBE(StorePurchase, PurchaseDate, ExpiryDate);

LocalStore::LocalStore(ServiceCalls& calls, const Clock& clock, Files files)
    : _calls(calls), _clock(clock), _files(std::move(files)) {}

void LocalStore::Start() {
  _calls.Begin("ProductStore.Start", {}, [this](const Outcome<std::string>& end) { Connect(end); });
}

void LocalStore::Connect(const Outcome<std::string>& end) {
  // The player may find a connection at any time.
  if (!end) return Start();
  Guard("ProductStore", [this] {
    if (std::filesystem::exists(_files.Products)) ReadJsonFile(_files.Products, _products);
  });
  if (std::filesystem::exists(_files.Purchases)) {
    try {
      ReadJsonFile(_files.Purchases, _subscriptions);
    } catch (const std::exception& error) {
      SetAside(_files.Purchases, error.what());
    }
  }
  _isConnected = true;
}

std::optional<std::string> LocalStore::PriceOf(const std::string& product) const {
  const auto found = _products.find(product);
  if (!_isConnected || found == _products.end()) return std::nullopt;
  if (!_calls.Ask("ProductStore.Price", product)) return std::nullopt;
  return found->second.Price;
}

Future<Done> LocalStore::Buy(const std::string& product) {
  const auto found = _products.find(product);
  const std::string price = found != _products.end() ? found->second.Price : "";
  return _calls.Answer<Done>("ProductStore.Buy", {{"product", product}, {"price", price}},
                             [this, product](const std::string&) {
                               Deliver(product);
                               return Done();
                             });
}

void LocalStore::Deliver(const std::string& product) {
  const auto found = _products.find(product);
  if (found == _products.end()) throw std::runtime_error("The store does not sell " + product);
  if (found->second.Days == 0) return;
  std::map<std::string, StorePurchase> subscriptions = _subscriptions;
  StorePurchase& purchase = subscriptions[product];
  const DateTime now = _clock.UtcNow();
  purchase.PurchaseDate = now;
  purchase.ExpiryDate = std::max(purchase.ExpiryDate, now).AddDays(found->second.Days);
  ReplaceFile(_files.Purchases, PrintJson(ToJson(subscriptions, JsonForm::Design), JsonLayout::Indented));
  _subscriptions = std::move(subscriptions);
}

std::optional<SubscriptionRecord> LocalStore::SubscriptionOf(const std::string& product) const {
  const auto found = _subscriptions.find(product);
  if (found == _subscriptions.end() || !_calls.Ask("ProductStore.Subscription", product)) return std::nullopt;
  const StorePurchase& purchase = found->second;
  return SubscriptionRecord{_clock.UtcNow() < purchase.ExpiryDate, purchase.PurchaseDate,
                            purchase.ExpiryDate};
}

}  // namespace Engine

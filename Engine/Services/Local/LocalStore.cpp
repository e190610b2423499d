#include "Engine/Services/Local/LocalStore.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Engine/Records/Json.h"
#include "Engine/Records/ObjectId.h"
#include "Engine/Storage/Files.h"

namespace Engine {

DESCRIBE(StorePrice, Text, Millionths, Currency);
DESCRIBE(StorePayment, Id, Product, Note, IsRestored);
DESCRIBE(StoreProduct, Price, Days);
DESCRIBE(StorePurchase, PurchaseDate, ExpiryDate);

namespace {

template <class T>
void ReadBook(const std::filesystem::path& file, T& book) {
  if (!std::filesystem::exists(file)) return;
  try {
    ReadJsonFile(file, book);
  } catch (const std::exception& error) {
    SetAside(file, error.what());
  }
}

template <class T>
void WriteBook(const std::filesystem::path& file, const T& book) {
  ReplaceFile(file, PrintJson(ToJson(book, JsonForm::Design), JsonLayout::Indented));
}

}  // namespace

LocalStore::LocalStore(ServiceCalls& calls, const Clock& clock, Files files)
    : _calls(calls), _clock(clock), _files(std::move(files)) {}

Future<Done> LocalStore::Start(const std::map<std::string, ProductKind>& products) {
  _kinds = products;
  const Promise<Done> connected(_calls.GetMainThread());
  ServiceCalls::Parameters kinds;
  for (const auto& [product, kind] : products) kinds.emplace_back(product, std::string(EnumName(kind)));
  Connect(kinds, connected);
  return connected.GetFuture();
}

void LocalStore::Connect(const ServiceCalls::Parameters& products, const Promise<Done>& connected) {
  _calls.Begin("ProductStore.Start", products, [=, this](const Outcome<std::string>& end) {
    // The player may find a connection at any time.
    if (!end) return Connect(products, connected);
    Open();
    connected.Succeed({});
  });
}

void LocalStore::Open() {
  Guard("ProductStore", [this] {
    if (std::filesystem::exists(_files.Products)) ReadJsonFile(_files.Products, _products);
  });
  ReadBook(_files.Subscriptions, _subscriptions);
  ReadBook(_files.Payments, _payments);
  _isConnected = true;
}

const StoreProduct* LocalStore::Find(const std::string& product) const {
  const auto found = _products.find(product);
  if (!_isConnected || found == _products.end()) return nullptr;
  return _calls.Ask("ProductStore.Price", product) ? &found->second : nullptr;
}

std::optional<StorePrice> LocalStore::PriceOf(const std::string& product) const {
  const StoreProduct* const found = Find(product);
  if (!found) return std::nullopt;
  StorePrice price = found->Price;
  const std::string text = _calls.Ask("ProductStore.Price", product).value_or("");
  if (!text.empty()) price.Text = text;
  return price;
}

std::optional<int> LocalStore::DaysOf(const std::string& product) const {
  const StoreProduct* const found = Find(product);
  return found && found->Days > 0 ? std::optional(found->Days) : std::nullopt;
}

Future<StorePayment> LocalStore::Buy(const std::string& product, const std::string& note) {
  const auto found = _products.find(product);
  const std::string price = found != _products.end() ? found->second.Price.Text : "";
  return _calls.Answer<StorePayment>(
      "ProductStore.Buy", {{"product", product}, {"price", price}},
      [this, product, note](const std::string&) { return TakePayment(product, note); });
}

StorePayment LocalStore::TakePayment(const std::string& product, const std::string& note) {
  const auto found = _products.find(product);
  if (found == _products.end()) throw std::runtime_error("The store does not sell " + product);
  if (found->second.Days > 0) Subscribe(product, found->second.Days);
  const StorePayment payment{ToText(ObjectId::Make(_clock.UtcNow())), product, note};
  std::vector<StorePayment> payments = _payments;
  payments.push_back(payment);
  SetPayments(std::move(payments));
  return payment;
}

void LocalStore::Subscribe(const std::string& product, int days) {
  std::map<std::string, StorePurchase> subscriptions = _subscriptions;
  StorePurchase& purchase = subscriptions[product];
  const DateTime now = _clock.UtcNow();
  const DateTime paidUntil = purchase.ExpiryDate.IsSet() ? EndOf(product, purchase) : now;
  purchase.PurchaseDate = now;
  purchase.ExpiryDate = std::max(paidUntil, now).AddDays(days);
  WriteBook(_files.Subscriptions, subscriptions);
  _subscriptions = std::move(subscriptions);
}

DateTime LocalStore::EndOf(const std::string& product, const StorePurchase& purchase) const {
  const auto sold = _products.find(product);
  const int days = sold != _products.end() ? sold->second.Days : 0;
  const double over = (_clock.UtcNow() - purchase.ExpiryDate).Days();
  const bool isRenewed = days > 0 && over >= 0 && _calls.Ask("ProductStore.Renew", product);
  return isRenewed ? purchase.ExpiryDate.AddDays((std::floor(over / days) + 1) * days) : purchase.ExpiryDate;
}

void LocalStore::Finish(const std::string& paymentId) {
  _calls.Note("ProductStore.Finish", {{"payment", paymentId}});
  std::vector<StorePayment> payments = _payments;
  const auto payment = std::ranges::find(payments, paymentId, &StorePayment::Id);
  if (payment == payments.end() || payment->IsRestored) return;
  const auto kind = _kinds.find(payment->Product);
  payment->IsRestored = kind != _kinds.end() && kind->second == ProductKind::NonConsumable;
  if (!payment->IsRestored) payments.erase(payment);
  SetPayments(std::move(payments));
}

void LocalStore::SetPayments(std::vector<StorePayment> payments) {
  WriteBook(_files.Payments, payments);
  _payments = std::move(payments);
}

std::optional<SubscriptionRecord> LocalStore::SubscriptionOf(const std::string& product) const {
  const auto found = _subscriptions.find(product);
  if (found == _subscriptions.end() || !_calls.Ask("ProductStore.Subscription", product)) return std::nullopt;
  const DateTime end = EndOf(product, found->second);
  return SubscriptionRecord{_clock.UtcNow() < end, found->second.PurchaseDate, end};
}

}  // namespace Engine

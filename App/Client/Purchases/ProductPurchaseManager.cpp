#include "App/Client/Purchases/ProductPurchaseManager.h"

#include "App/Adapter/IClientAdapter.h"
#include "App/Client/Purchases/Prices.h"
#include "App/Client/Saves/ICloudSaveManager.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Services/SignIn.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// In seconds: players need time to find the password for the store.
constexpr double Patience = 90;

// All products that the store is asked for. Among them are those that are only shown, as the price before a
// discount, and those that others have replaced from afar, because a subscription to them may still run.
std::map<std::string, Engine::ProductKind> AllProducts() {
  std::map<std::string, Engine::ProductKind> products;
  const ConfigManager& configs = ManagerFactory::Get<ConfigManager>();
  const auto* const config = configs.GetFillableConfig<IAPProductConfig>();
  if (!config) return products;
  for (const ProductData& product : configs.GetGameConfig().DefaultIAPConfig.Products)
    products.emplace(product.ProductId, product.Type);
  for (const ProductDataExtended& product : config->Products) {
    for (const std::string& id : {product.ProductId, product.ProductOriginalId}) {
      if (!id.empty()) products.emplace(id, product.Type);
    }
  }
  return products;
}

// What stands on an order: "gems of anna", or "gems" where the save belongs to no account yet. With the bonus
// of the first purchase it is "gems with bonus of anna". A product is always a single word.
struct Order {
  std::string Product;
  std::string Account;
  bool HasBonus = false;

  static Order FromNote(const std::string& note) {
    const size_t end = std::min(note.find(' '), note.size());
    std::string rest = note.substr(end);
    const bool hasBonus = rest.starts_with(WithBonus);
    if (hasBonus) rest.erase(0, WithBonus.size());
    return {note.substr(0, end), rest.starts_with(Of) ? rest.substr(Of.size()) : "", hasBonus};
  }
  std::string ToNote() const {
    return fmt::format("{}{}{}{}", Product, HasBonus ? WithBonus : "", Account.empty() ? "" : Of, Account);
  }

 private:
  static constexpr std::string_view WithBonus = " with bonus";
  static constexpr std::string_view Of = " of ";
};

// What the game calls a product of the store, also when another one has replaced it from afar.
std::string InternalIdOf(const std::string& productId) {
  const ConfigManager& configs = ManagerFactory::Get<ConfigManager>();
  const IAPProductConfig defaults(configs.GetGameConfig().DefaultIAPConfig);
  for (const IAPProductConfig* const sold : {configs.GetFillableConfig<IAPProductConfig>(), &defaults}) {
    if (const ProductDataExtended* const product = sold ? sold->GetByProductId(productId) : nullptr)
      return product->InternalId;
  }
  return productId;
}

// The account whose save is played.
std::string CurrentAccount() {
  const ICloudSaveManager* const saves = ManagerFactory::Get<CloudSaveAccess>().Manager;
  return saves ? saves->SaveOwner() : "";
}

bool IsOfAnotherAccount(const Engine::StorePayment& payment) {
  const std::string buyer = Order::FromNote(payment.Note).Account, player = CurrentAccount();
  const bool isKnown = !buyer.empty() && buyer != Engine::GamesSignIn::StandInAccount;
  return isKnown && !player.empty() && buyer != player;
}

}  // namespace

ProductPurchaseManager::ProductPurchaseManager()
    : _store(*Engine::Application::Current().GetServices().ProductStore) {
  _arrivals = _store.PaymentArrived.Subscribe([this] { RequestPaidProducts(); });
  _store.Start(AllProducts()).Then([this](const auto&) { RequestPaidProducts(); });
}

void ProductPurchaseManager::Inject(DiContext& services) {
  _configs = services.GetOrLog<ConfigManager>();
  _adapter = services.GetOrLog<IClientAdapter>();
  _deliveries = services.Need<ClientMessageDispatcher>().Subscribe<ProductDeliveredNetworkMessage>(
      [this](const auto& delivery) { Finish(*delivery); });
}

const ProductDataExtended* ProductPurchaseManager::FindProduct(const std::string& internalId) const {
  const IAPProductConfig* const config = _configs ? _configs->GetFillableConfig<IAPProductConfig>() : nullptr;
  return config ? config->GetByInternalId(internalId) : nullptr;
}

std::optional<std::string> ProductPurchaseManager::PriceOf(const std::string& internalId) const {
  const ProductDataExtended* const product = FindProduct(internalId);
  if (!product) return std::nullopt;
  // The price of a subscription means nothing without its days.
  const bool isKnown = product->Type != ProductType::Subscription || _store.DaysOf(product->ProductId);
  return isKnown ? PriceInStoreOf(product->ProductId) : std::nullopt;
}

std::optional<std::string> ProductPurchaseManager::PriceInStoreOf(const std::string& productId) const {
  const std::optional<Engine::StorePrice> price = _store.PriceOf(productId);
  return price ? std::optional(PriceText(*price)) : std::nullopt;
}

std::string ProductPurchaseManager::DiscountOf(const std::string& internalId) const {
  const ProductDataExtended* const product = FindProduct(internalId);
  return product && product->IsCrossOut ? product->DiscountText : "";
}

std::optional<int> ProductPurchaseManager::DaysOf(const std::string& internalId) const {
  const ProductDataExtended* const product = FindProduct(internalId);
  return product ? _store.DaysOf(product->ProductId) : std::nullopt;
}

std::optional<Engine::SubscriptionRecord> ProductPurchaseManager::FindSubscription() const {
  const auto end = [](const Engine::SubscriptionRecord& record) {
    return std::pair(record.IsRunning, record.ExpiryDate);
  };
  std::optional<Engine::SubscriptionRecord> longest;
  for (const auto& [product, kind] : AllProducts()) {
    if (kind != Engine::ProductKind::Subscription) continue;
    const std::optional<Engine::SubscriptionRecord> record = _store.SubscriptionOf(product);
    if (record && (!longest || end(*longest) < end(*record))) longest = record;
  }
  return longest;
}

void ProductPurchaseManager::Buy(const std::string& internalId, SuccessCallback onSuccess,
                                 FailureCallback onFailure, bool hasBonus) {
  using Kind = PurchaseFailure::Kind;
  const auto fail = [this, internalId, onFailure = std::move(onFailure)](Kind reason,
                                                                         const std::string& message) {
    const PurchaseFailure failure{internalId, reason, message};
    if (failure.IsFault())
      EngineLoggerUtils::Error("ProductPurchaseManager", "Fail IAP purchase -- {} {}", internalId, message);
    if (onFailure) onFailure(failure);
    Failed.Publish(failure);
  };
  const ProductDataExtended* const product = FindProduct(internalId);
  if (!product) return fail(Kind::UnknownProduct, "There is no such product");
  if (!_buying.emplace(internalId, true).second) return fail(Kind::AlreadyBuying, "A second tap");
  const Engine::Future<Engine::StorePayment> payment =
      _store.Buy(product->ProductId, Order{internalId, CurrentAccount(), hasBonus}.ToNote());
  payment.Then([this, internalId, fail, onSuccess = std::move(onSuccess)](const auto& end) {
    const bool isAwaited = _buying.extract(internalId).mapped();
    if (end) {
      _onSuccess[end.Value->Id] = onSuccess;
      if (isAwaited) _told.insert(end.Value->Id);
    } else {
      fail(end.IsCancelled ? Kind::CancelledByPlayer : Kind::StoreRefused, end.Error);
    }
    RequestPaidProducts();
  });
  payment.Within(Patience).Then([this, internalId, fail](const auto& end) {
    if (!end.IsLate) return;
    _buying[internalId] = false;
    fail(Kind::NoAnswer, end.Error);
    RequestPaidProducts();
  });
}

void ProductPurchaseManager::TellAnalytics(const Engine::StorePayment& payment) const {
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  InAppPurchaseParamContainer event{.ProductId = ProductOf(payment), .PaymentId = payment.Id};
  if (const std::optional<Engine::StorePrice> price = _store.PriceOf(payment.Product)) {
    event.Price = price->Text;
    event.Amount = AmountText(*price);
    event.Currency = price->Currency;
  }
  const ProductDataExtended* const product = FindProduct(event.ProductId);
  if (product && product->Type == ProductType::Subscription) {
    analytics.SendEvent(InAppPurchaseSubscriptionEventParamContainer{event});
  } else {
    analytics.SendEvent(event);
  }
}

std::string ProductPurchaseManager::ProductOf(const Engine::StorePayment& payment) const {
  const std::string ordered = Order::FromNote(payment.Note).Product;
  return FindProduct(ordered) ? ordered : InternalIdOf(payment.Product);
}

void ProductPurchaseManager::TellIfBuying(const std::string& internalId) {
  if (_buying.contains(internalId)) Failed.Publish({internalId, PurchaseFailure::Kind::AlreadyBuying, ""});
}

// What is owned for ever can be bought only once on a phone, so it holds for each account that plays there.
bool ProductPurchaseManager::IsForThisAccount(const Engine::StorePayment& payment) const {
  const ProductDataExtended* const product = FindProduct(ProductOf(payment));
  return !IsOfAnotherAccount(payment) || (product && product->Type == ProductType::NonConsumable);
}

void ProductPurchaseManager::RequestPaidProducts() {
  if (!_isMapPlayed) return;
  // The callbacks may buy, which changes the store's own list.
  for (const Engine::StorePayment& payment : std::vector(_store.OpenPayments())) {
    const std::string product = ProductOf(payment);
    // A store may list the payment before it answers the order, whose callback would come too late then.
    const auto running = _buying.find(product);
    if (running != _buying.end() && running->second) continue;
    if (!IsForThisAccount(payment) || !_requested.insert(payment.Id).second) continue;
    const bool hasBonus = Order::FromNote(payment.Note).HasBonus;
    _adapter->ClientSendMessage(RequestProductPurchaseNetworkMessage{product, payment.Id, hasBonus});
    Bought.Publish(product);
    const auto waiting = _onSuccess.extract(payment.Id);
    if (waiting && waiting.mapped()) waiting.mapped()(product);
  }
}

void ProductPurchaseManager::Finish(const ProductDeliveredNetworkMessage& delivery) {
  const bool isTold = _told.erase(delivery.PaymentId) > 0;
  if (delivery.IsNew) {
    const auto& open = _store.OpenPayments();
    const auto payment = std::ranges::find(open, delivery.PaymentId, &Engine::StorePayment::Id);
    const bool isListed = payment != open.end();
    // Thanks are only for who has paid.
    if (!isTold && !(isListed && IsOfAnotherAccount(*payment))) _hasNews = true;
    if (isListed && !payment->IsRestored) TellAnalytics(*payment);
  }
  _store.Finish(delivery.PaymentId);
}

void ProductPurchaseManager::SetWorld(Engine::World&) {
  _isMapPlayed = true;
  // Another device may have brought purchases into the save while the map was loading.
  _adapter->ClientSendMessage(RequestRestorePurchasesNetworkMessage{});
  _requested.clear();
  RequestPaidProducts();
}

}  // namespace Varnholt::Client

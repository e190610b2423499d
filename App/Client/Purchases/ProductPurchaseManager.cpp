#include "App/Client/Purchases/ProductPurchaseManager.h"

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/Shop/IAPConfig.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopEvents.h"

namespace Varnholt::Client {

using namespace Common;

ProductPurchaseManager::ProductPurchaseManager()
    : _store(*Engine::Application::Current().GetServices().ProductStore) {
  _store.Start();
}

void ProductPurchaseManager::Inject(DiContext& services) {
  _configs = services.Need<ConfigManager>();
  _adapter = services.Need<IClientAdapter>();
}

const ProductDataExtended* ProductPurchaseManager::Find(const std::string& internalId) const {
  const IAPProductConfig* const config = _configs ? _configs->GetFillableConfig<IAPProductConfig>() : nullptr;
  return config ? config->GetByInternalId(internalId) : nullptr;
}

std::optional<std::string> ProductPurchaseManager::PriceOf(const std::string& internalId) const {
  const ProductDataExtended* const product = Find(internalId);
  return product ? _store.PriceOf(product->ProductId) : std::nullopt;
}

std::optional<std::string> ProductPurchaseManager::PriceInStoreOf(const std::string& productId) const {
  return _store.PriceOf(productId);
}

std::optional<Engine::SubscriptionRecord> ProductPurchaseManager::SubscriptionOf(
    const std::string& internalId) const {
  const ProductDataExtended* const product = Find(internalId);
  return product ? _store.SubscriptionOf(product->ProductId) : std::nullopt;
}

void ProductPurchaseManager::Buy(const std::string& internalId, SuccessCallback onSuccess,
                                 FailureCallback onFailure) {
  using Kind = PurchaseFailure::Kind;
  const ProductDataExtended* const product = Find(internalId);
  if (!product) {
    if (onFailure) onFailure({internalId, Kind::UnknownProduct, "There is no product " + internalId});
    return;
  }
  _store.Buy(product->ProductId)
      .Then([this, paid = Paid{internalId, std::move(onSuccess)},
             onFailure = std::move(onFailure)](const Engine::Outcome<Engine::Done>& end) {
        if (end) TellAnalytics(paid.InternalId);
        if (end && _isMapPlayed) {
          Grant(paid);
        } else if (end) {
          _owed.push_back(paid);
        } else if (onFailure) {
          const Kind reason = end.IsCancelled ? Kind::CancelledByPlayer : Kind::StoreRefused;
          onFailure({paid.InternalId, reason, end.Error});
        }
      });
}

void ProductPurchaseManager::TellAnalytics(const std::string& internalId) const {
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  const ProductDataExtended* const product = Find(internalId);
  const std::string price = PriceOf(internalId).value_or("");
  if (product && product->Type == ProductType::Subscription) {
    analytics.SendEvent(
        InAppPurchaseSubscriptionEventParamContainer{.ProductId = internalId, .Price = price});
  } else {
    analytics.SendEvent(InAppPurchaseParamContainer{.ProductId = internalId, .Price = price});
  }
}

void ProductPurchaseManager::Grant(const Paid& paid) {
  _adapter->ClientSendMessage(RequestProductPurchaseNetworkMessage{.InternalProductId = paid.InternalId});
  if (paid.OnSuccess) paid.OnSuccess(paid.InternalId);
}

void ProductPurchaseManager::SetWorld(Engine::World&) {
  _isMapPlayed = true;
  for (const Paid& paid : std::exchange(_owed, {})) Grant(paid);
}

}  // namespace Varnholt::Client

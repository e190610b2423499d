#include "App/Client/Offers/LimitedOfferManager.h"

#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

void LimitedOfferManager::BuyOffer(const Common::OfferConfig& offer, std::function<void()> onSuccess,
                                   std::function<void()> onFailure) {
  ManagerFactory::Get<ProductPurchaseManager>().Buy(
      offer.InternalId,
      [this, onSuccess = std::move(onSuccess)](const std::string&) {
        _lastPurchaseTime = Engine::Application::Current().GetClock().UtcNow();
        if (onSuccess) onSuccess();
      },
      [onFailure = std::move(onFailure)](const PurchaseFailure&) {
        if (onFailure) onFailure();
      });
}

}  // namespace Varnholt::Client

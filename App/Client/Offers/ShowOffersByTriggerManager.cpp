#include "App/Client/Offers/ShowOffersByTriggerManager.h"

#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Offers/RunningOffers.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Shop/OfferConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

bool ShowsAfter(const OfferConfig& offer, int ads) {
  return std::any_of(offer.PossibleShowTriggerData.begin(), offer.PossibleShowTriggerData.end(),
                     [ads](const OfferShowTriggerData& trigger) {
                       return trigger.TriggerType == OfferShowTriggerType::OnInterstitialShowTimes &&
                              trigger.Value == std::to_string(ads);
                     });
}

void ShowOffers(Engine::World& world) {
  if (!ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished) return;
  const int ads = world.Single<C_InterstitialShownTimes>().ShowTimes;
  for (const Engine::Entity offer : GetRunningOffers(world)) {
    if (ShowsAfter(*world.At<C_OfferConfig>(offer).Config, ads)) OpenOfferPopup(world, {.Offer = offer});
  }
}

}  // namespace

void ShowOffersByTriggerManager::SetWorld(Engine::World& world) {
  _ads = ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_InterstitialShownTimes>(
      world.SingleEntity<C_InterstitialShownTimes>(), [&world] { ShowOffers(world); });
}

}  // namespace Varnholt::Client

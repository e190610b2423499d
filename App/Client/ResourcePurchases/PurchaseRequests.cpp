/*
 * Asks the server for what a seller offers, either for hard currency or for a watched ad.
 * PurchaseFrom first gathers what depends on the kind of seller: its source, the ad placement and
 * the analytics. RequestPurchaseResource then checks the price and sends the request at once, or
 * hands over to BuyForAd, which sends it from the callback of the ad. The goods are not added
 * here; both ways end in a message to the server.
 */
#include "App/Client/ResourcePurchases/PurchaseRequests.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "Configs/Chests/MapChestConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

IClientAdapter& Server() {
  return ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter();
}

// Holds values and an entity id, no references into the world, so that a copy can wait in the ad's
// callback after the caller has returned.
struct Purchase {
  int EntityId = 0;
  PurchasedResourceSource Source = PurchasedResourceSource::None;
  SkipitUseType SpendType = SkipitUseType::Converter;
  std::string AdPlacement;
  std::function<void()> ReportAd;

  // The message carries no price, just who sells and that hard currency is used.
  void AskForPaid() const {
    Server().ClientSendMessage(RequestResourcePurchaseNetworkMessage{
        .EntityId = EntityId, .IsUseHardCurrency = true, .Source = Source});
  }
  void AskForPromised(const ItemAmount& goods) const {
    Server().ClientSendMessage(
        RequestResourcePurchaseNetworkMessage{.EntityId = EntityId, .Source = Source, .PromisedByAd = goods});
  }
};

void BuyForAd(Engine::World& world, const Purchase& purchase, const ItemAmount& goods) {
  // The callback copies the goods because the caller passes a reference into a component of the
  // world, and that world may be gone when the ad ends.
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      purchase.AdPlacement, [map = Engine::Ref(world), purchase, goods] {
        // Reported before the map is checked, so the watched ad is counted on both ways out.
        purchase.ReportAd();
        if (map) return purchase.AskForPromised(goods);
        // The hero has left the map during the ad, and with it the seller. He still gets what he has watched
        // it for.
        Server().ClientSendMessage(TransactionRequestNetworkMessage{goods, EntityRegistry::GodEntityId,
                                                                    EntityRegistry::HeroEntityId});
      });
}

// The event is copied now and sent when the returned function is called, so its details are those
// of the moment of the request.
template <class Event>
std::function<void()> ReportLater(const Event& event) {
  return [event] { ManagerFactory::Get<AnalyticsController>().SendEvent(event); };
}

// The kind is found by which config component the entity has: chest first, then workbench. What is
// neither is taken for a converter and must have a C_CurrentContract.
Purchase PurchaseFrom(Engine::World& world, Engine::Entity seller) {
  const int id = world.At<C_EntityId>(seller).EntityId;
  if (const C_ChestConfig* const chest = world.Get<C_ChestConfig>(seller)) {
    // The analytics id joins map and chest: MapId "forest" and Id "3" give "forest_3".
    const FullIdTag& tag = chest->Config->FullIdTag;
    return {id, PurchasedResourceSource::Chest, SkipitUseType::Container, "container",
            ReportLater(ViewAdsInChestParamContainer{.Id = tag.MapId + "_" + tag.Id})};
  }
  if (const C_WorkbenchTypeConfig* const workbench = world.Get<C_WorkbenchTypeConfig>(seller)) {
    return {id, PurchasedResourceSource::Workbench, SkipitUseType::Workbench, "workbench",
            ReportLater(ViewAdsInWorkbenchParamContainer{.ToolType = workbench->TypeConfig->ToolType})};
  }
  const ItemType product = world.At<C_CurrentContract>(seller).Config->Reward.ItemType;
  return {id, PurchasedResourceSource::Converter, SkipitUseType::Converter, "converter",
          ReportLater(ViewAdsInConverterParamContainer{.ItemType = product})};
}

}  // namespace

bool RequestPurchaseResource(Engine::World& world, Engine::Entity seller, bool isPaid) {
  const Purchase purchase = PurchaseFrom(world, seller);
  const C_ResourcePurchasing& offer = world.At<C_ResourcePurchasing>(seller);
  if (!isPaid) {
    // True is returned as soon as the ad is asked for, not when it has been watched.
    BuyForAd(world, purchase, offer.PurchaseByAds);
    return true;
  }
  const ItemAmount& price = offer.Price;
  // When the hero cannot pay, nothing is reported and no request leaves.
  if (!CanPayOrGetMore(world, price)) return false;
  ManagerFactory::Get<AnalyticsController>().SendEvent(
      SkipitUseParamContainer{.SpendType = purchase.SpendType, .Amount = price.Amount});
  purchase.AskForPaid();
  return true;
}

}  // namespace Varnholt::Client

/*
 * Builds the entities behind the shop, from skins, currencies and daily deals to chests, offers
 * and purchases, and the offer objects that stand on the map. Most of them pair a pointer to the
 * design data with values from the save, and a chest or offer without a saved record gets starting
 * values. Offers have to be made before offer objects, because each object looks up its offer in
 * the world to learn whether it is running. The hexes must exist by then as well.
 */
#include <algorithm>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

void CompositeSkins(const MapEntityGeneratorParameters& parameters) {
  const SkinsSerializable& saved = parameters.GameSerializable.SkinsSerializable;
  const SkinsConfig& config = parameters.GameConfig.SkinsConfig;
  MapObjectBuilder skins(parameters, "Skins");
  skins.Register(saved);
  // The skins are put right in this local component, so the save stays as it is.
  C_Skins owned{saved.Skins, saved.Selected};
  // A new player wears no skin yet, and others may wear one that the game no longer has.
  if (!config.GetSkinConfig(owned.SelectedId)) {
    owned.SelectedId = config.DefaultSkinId;
    // The default skin is added to the owned ones only if it is missing, so it is never listed
    // twice.
    if (!std::ranges::count(owned.Ids, config.DefaultSkinId)) owned.Ids.push_back(config.DefaultSkinId);
  }
  skins.Add(C_SkinsConfig{&config}, std::move(owned));
  skins.SaveIfNew();
}

// Neither shop is registered with the EntityRegistry here. Each carries the object id of its own
// record in the save.
void CompositeCurrencies(const MapEntityGeneratorParameters& parameters) {
  const HardCurrencyShopSerializable& hardCurrency = parameters.GameSerializable.HardCurrencyShopSerializable;
  EntityBuilder hardCurrencyShop(parameters.World, "HardCurrencyAdsShopData");
  hardCurrencyShop.AddObjectId(hardCurrency.ObjectId);
  hardCurrencyShop.Add(
      C_HardCurrencyShopData{hardCurrency.LastAdsViewTime, hardCurrency.IsFirstPurchaseComplete});

  const StyleTokensShopSerializable& styleTokens = parameters.GameSerializable.StyleTokensShopSerializable;
  EntityBuilder styleTokensShop(parameters.World, "StyleTokensShopData");
  styleTokensShop.AddObjectId(styleTokens.ObjectId);
  styleTokensShop.Add(C_StyleTokensShopData{styleTokens.LastAdsViewTime});
}

C_ShopDailyDeals RestoreDailyDeals(const ShopDailyDealsSerializable& saved, Engine::DateTime utcNow) {
  // A time for the ads view is kept only while it lies ahead. With a saved 12:10 and a clock at
  // 12:05 it stays, but at 12:10 or later it is replaced by the default time.
  return {.ItemContainers = saved.Items,
          .RefreshTime = saved.IsRefreshTimeSet ? saved.RefreshTime : Engine::DateTime(),
          .AdsViewTime = saved.AdsViewTime > utcNow ? saved.AdsViewTime : Engine::DateTime(),
          .IsRefreshTimeSet = true};
}

void CompositeDailyDeals(const MapEntityGeneratorParameters& parameters) {
  const ShopDailyDealsSerializable& saved = parameters.GameSerializable.ShopDailyDealsSerializable;
  EntityBuilder deals(parameters.World, "Shop_DailyDeals");
  deals.AddObjectId(saved.ObjectId);
  deals.Add(C_ShopDailyDealsConfig{&parameters.GameConfig.ShopConfig.ShopDailyDealsConfig},
            RestoreDailyDeals(saved, parameters.World.GetClock().UtcNow()));
}

// Returns whether the chest can be opened for free.
bool CompositeGearChest(const MapEntityGeneratorParameters& parameters, const GearChestConfig& config) {
  const Engine::DateTime now = parameters.World.GetClock().UtcNow();
  // The result is null when the save has no record for this chest, for example after a new chest
  // has been added to the config.
  const GearChestShopSerializable* const saved = FindFirst(parameters.GameSerializable.GearChestsSerializable,
                                                           &GearChestShopSerializable::ConfigId, config.Id);
  EntityBuilder chest(parameters.World, fmt::format("GearChest {}", config.Id));
  chest.AddObjectId(saved ? saved->ObjectId : Engine::ObjectId());
  chest.Add(C_GearChestConfig{&config});
  const auto wait = static_cast<double>(config.FreeTimerSeconds);
  // A chest without a record starts its wait now, so it is not free at once.
  const Engine::DateTime start = saved ? saved->StartTime : now;
  // With a wait of 3600 seconds and a start 600 seconds ago, 3000 are left. With a start 7200
  // seconds ago the result is -3600, which the cooldown stores as 0 and the return value reports
  // as ready.
  const double left = (start.AddSeconds(wait) - now).Seconds();
  // A wait of zero means that the chest has no free opening at all. It gets no cooldown and is
  // never reported as ready.
  if (wait > 0) {
    chest.Add(C_Cooldown{.StartTime = start,
                         .DurationInSeconds = static_cast<float>(wait),
                         .TimeLeftInSeconds = static_cast<float>(std::max(left, 0.0))});
  }
  // A chest new to the save is stored on the server only, once all its components are in place.
  if (!saved && parameters.StorageManager) parameters.StorageManager->SaveData(chest);
  return wait > 0 && left <= 0;
}

void CompositeGearChests(const MapEntityGeneratorParameters& parameters) {
  C_GearChestState state;
  // `|=` evaluates its right side every time, so each chest is made even after a ready one has
  // been found. A short-circuiting `||` would leave out the chests that follow.
  for (const GearChestConfig& config : parameters.GameConfig.ShopConfig.GearChestsConfig.Chests)
    state.HasReadyFree |= CompositeGearChest(parameters, config);
  EntityBuilder(parameters.World, "GearChestState").Add(state);
}

// `saved` may be null. The offer then has an empty object id, waits for its start and has its
// cooldown switched off.
void CompositeOffer(Engine::World& world, const OfferConfig& config, const OfferSerializable* saved) {
  EntityBuilder offer(world, "Offer " + config.InternalId);
  offer.AddObjectId(saved ? saved->ObjectId : Engine::ObjectId());
  offer.Add(C_OfferTag{}, C_OfferConfig{&config});
  offer.Add(saved ? C_OfferStatus{saved->LastChangeStatusTime, saved->Status}
                  : C_OfferStatus{.Status = OfferStatusType::WaitingForStart});
  offer.AddOff(C_PurchasedOfferTag{}, C_NewOfferStatus{});
  const float duration = config.DurationInSeconds();
  // The countdown is on only for an offer that is in progress and has a duration. An offer with a
  // duration of 0 can be in progress without one.
  offer.AddSwitched(
      saved ? C_Cooldown{.StartTime = saved->LastStartTime, .DurationInSeconds = duration} : C_Cooldown{},
      saved && saved->Status == OfferStatusType::InProgress && duration > 0);
}

// Offers that are over for good get no entity.
void CompositeOffers(const MapEntityGeneratorParameters& parameters) {
  for (const OfferConfig& config : parameters.GameConfig.ShopConfig.Offers) {
    const OfferSerializable* const saved = FindFirst(parameters.GameSerializable.OffersSerializable,
                                                     &OfferSerializable::InternalId, config.InternalId);
    // An offer without a record is not finished, so it gets an entity too.
    if (!saved || saved->Status != OfferStatusType::Finished) CompositeOffer(parameters.World, config, saved);
  }
}

void CompositePurchases(const MapEntityGeneratorParameters& parameters) {
  const PurchasesSerializable& saved = parameters.GameSerializable.PurchasesSerializable;
  C_Purchases purchases;
  // The saved list becomes a collection keyed by product id.
  for (const PurchaseSaveData& purchase : saved.Purchases)
    purchases.Purchases.emplace(purchase.ProductId, purchase);
  EntityBuilder entity(parameters.World, "Purchases");
  entity.AddObjectId(saved.ObjectId);
  entity.Add(std::move(purchases));
}

void CompositeOfferObject(const MapEntityGeneratorParameters& parameters, const OfferObjectConfig& config) {
  Engine::World& world = parameters.World;
  const Engine::Entity hex = parameters.Hexes.Find(config.Coords.ToId());
  // The return comes before Register, so an object without a hex takes no number.
  if (!hex) {
    return EngineLoggerUtils::Error("Composite",
                                    "OfferObject {} for hex {} was not build, because hex was not found",
                                    config.FullIdTag.Id, config.Coords.ToText());
  }
  const OfferObjectTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetOfferObjectTypeConfig(config.Type);
  const Engine::Entity offer = FindOffer(world, config.OfferId);
  // CompositeOffers makes no entity for a finished offer, so there may be no status to read. The
  // object then counts as inactive but is still built.
  const C_OfferStatus* const status = world.Get<C_OfferStatus>(offer);
  const bool isActive = status && status->Status == OfferStatusType::InProgress;

  MapObjectBuilder object(
      parameters, fmt::format("OfferObject_{}_{}", Engine::EnumName(config.Type), config.Coords.ToText()));
  object.Register();
  object.Add(C_OfferObjectTag{}, C_FullIdTag{config.FullIdTag}, C_OfferEntity{offer},
             C_OfferObjectConfig{&config}, C_OfferObjectTypeConfig{&type});
  object.AddSwitched(C_IsOfferActive{}, isActive);
  object.AddOff(C_Interaction{});
  object.Place(config.Transform());
  object.SetColliders(type);
  object.StandOn(hex);
  // ShowWithHex stands first in the condition so that it is called for active offers too. Only
  // when it returns true and the offer is not running are the colliders switched off, which keeps
  // the hero from using the object.
  if (object.ShowWithHex(config.Coords) && !isActive) {
    world.Enable<CS_Collider>(object, false);
    world.Enable<CS_InteractableColliders>(object, false);
  }
}

}  // namespace

void CompositeShop(const MapEntityGeneratorParameters& parameters) {
  CompositeSkins(parameters);
  CompositeCurrencies(parameters);
  CompositeDailyDeals(parameters);
  CompositeGearChests(parameters);
  CompositeOffers(parameters);
  CompositePurchases(parameters);
  for (const OfferObjectConfig& config : parameters.MapConfig.OfferObjects)
    CompositeOfferObject(parameters, config);
}

}  // namespace Varnholt::Common

#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Shop/DailyDealItemContainer.h"
#include "Configs/Shop/ProductType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

struct GearChestConfig;
struct OfferConfig;
struct OfferObjectConfig;
struct OfferObjectTypeConfig;
struct ShopDailyDealsConfig;
struct SkinsConfig;

struct C_Skins {
  static const Engine::Record& Description();
  std::vector<int> Ids;
  // -1 for none.
  int SelectedId = -1;
};
struct C_SkinsConfig {
  const SkinsConfig* Config = nullptr;
};

struct C_HardCurrencyShopData {
  static const Engine::Record& Description();
  Engine::DateTime LastAdsViewTime;
  // The first purchase with money brings something extra.
  bool IsFirstNonAdsPurchaseComplete = false;
};
struct C_StyleTokensShopData {
  static const Engine::Record& Description();
  Engine::DateTime LastAdsViewTime;
};
struct C_ShopDailyDealsConfig {
  const ShopDailyDealsConfig* Config = nullptr;
};
struct C_ShopDailyDeals {
  static const Engine::Record& Description();
  std::vector<DailyDealItemContainer> ItemContainers;
  // The local day on which new deals come.
  Engine::DateTime RefreshTime;
  // UTC, of the last refresh for an ad.
  Engine::DateTime AdsViewTime;
  bool IsRefreshTimeSet = false;
};

struct PurchaseSaveData {
  static const Engine::Record& Description();
  bool operator==(const PurchaseSaveData&) const = default;
  // The game's own id of the product.
  std::string ProductId;
  int BuyCount = 0;
  // The payments by which the product was bought. Each is granted once, however often the store names it.
  std::vector<std::string> Payments;
  // Those of them whose delivery nobody has been told of yet, neither the player nor the store.
  std::vector<std::string> Unanswered;
  // Payments from another save of the player, which still have to be granted in this one.
  std::vector<std::string> Owed;
  // Those of all payments that bring the bonus of the first purchase, in whichever save they are granted.
  std::vector<std::string> WithBonus;
  Common::ProductType ProductType = Common::ProductType::Consumable;
  // For records from before payments had ids: the purchase still has to be granted.
  bool NeedApply = false;

  bool IsOwed() const { return NeedApply || !Owed.empty(); }
};
// What was bought with money, by product.
struct C_Purchases {
  static const Engine::Record& Description();
  std::map<std::string, PurchaseSaveData> Purchases;
};

// A chest of gear in the shop; its C_Cooldown leads to the next free one.
struct C_GearChestConfig {
  const Common::GearChestConfig* GearChestConfig = nullptr;
};
struct C_GearChestState {
  static const Engine::Record& Description();
  bool HasReadyFree = false;
};
struct C_GearGeneralTag {};
// On while there is gear that the player has not looked at.
struct C_NewGearsAvailable {
  static constexpr auto Kind = Engine::Enableable;
};

DESCRIBED_ENUM(OfferStatusType, None = 0, WaitingForStart = 1, InProgress = 2, Finished = 3);

struct C_OfferTag {};
struct C_OfferConfig {
  const OfferConfig* Config = nullptr;
};
struct C_OfferStatus {
  static const Engine::Record& Description();
  Engine::DateTime ChangeTime;
  OfferStatusType Status = OfferStatusType::None;
};
// On while a change of status waits to be made.
struct C_NewOfferStatus {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  OfferStatusType NewStatusType = OfferStatusType::None;
};
// On in the update in which the offer was bought.
struct C_PurchasedOfferTag {
  static constexpr auto Kind = Engine::Enableable;
};

// A thing on the map that opens an offer.
struct C_OfferObjectTag {};
struct C_OfferObjectConfig {
  const OfferObjectConfig* Config = nullptr;
};
struct C_OfferObjectTypeConfig {
  const OfferObjectTypeConfig* TypeConfig = nullptr;
};
struct C_OfferEntity {
  Engine::Entity E_Offer;
};
struct C_IsOfferActive {
  static constexpr auto Kind = Engine::Enableable;
};

}  // namespace Varnholt::Common

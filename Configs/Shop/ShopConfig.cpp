#include "Configs/Shop/ShopConfig.h"

#include <fmt/core.h>

#include <algorithm>

#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE_WITH(HardCurrencyPurchaseConfig,
              .MoreThan("HardCurrencyCount", 0).AtLeast("PurchasePercentBonus", 0), IAPId, HardCurrencyCount,
              IsAds, PurchasePercentBonus);
DESCRIBE(HardCurrencyShopBlockConfig, HardCurrencyPurchases, AdsTimerInHours);
DESCRIBE_WITH(SkipitPurchaseConfig, .MoreThan("SkipitCount", 0), Id, IAPId, SkipitCount, HardCurrencyPrice);
DESCRIBE(SkipitShopBlockConfig, Configs);
DESCRIBE_WITH(StyleTokenPurchaseConfig, .MoreThan("Amount", 0), Id, Amount, IsAds, IsReal, InGamePrice,
              RealPriceProductId);
DESCRIBE(StyleTokensShopBlockConfig, StyleTokenPurchaseConfigs, AdsTimerInHours);
DESCRIBE(RarityWeight, Rarity, Weight);
DESCRIBE_WITH(GearChestConfig, .TextKey("NameKey", "Items").TextKey("DropChanceDescriptionKey", "UI"),
              NameKey, DropChanceDescriptionKey, Id, FreeTimerSeconds, RarityType, KeyType, HardCurrencyPrice,
              HardCurrencyType, RarityWeights);
DESCRIBE(GearChestsConfig, Chests);
DESCRIBE(DailyDealFreeItemConfig, ItemType, Amount, IsAmountMustBeGenerated);
DESCRIBE_WITH(ShopDailyDealsConfig,
              .MoreThan("Multiplier", 0)
                  .AtLeast("PriceStep", 0)
                  .AtLeast("GeneratedPositions", 0)
                  .AtLeast("FreePositions", 0),
              ToolsLevelDown, ToolsLevelUp, ExcludedItems, Multiplier, PositionMultiplier, PriceStep,
              GeneratedPositions, FreePositions, DailyDealFreeItems, RefreshPrice, AdsTimerInHours);
DESCRIBE(ShopConfig, SkipitShopBlockConfig, HardCurrencyShopBlockConfig, GearChestsConfig,
         ShopDailyDealsConfig, Offers, NoAdsOfferConfig, StyleTokensShopBlockConfig, ShopBlockOrder,
         FreeDealsNotificationStartToken);

namespace {

// Nothing is found by an empty id: entries may lack theirs.
template <class T>
const T* FindById(const std::vector<T>& list, std::string T::*member, std::string_view id) {
  return id.empty() ? nullptr : FindFirst(list, member, id);
}

}  // namespace

const HardCurrencyPurchaseConfig* HardCurrencyShopBlockConfig::GetHardCurrencyPurchaseById(
    std::string_view id) const {
  return FindById(HardCurrencyPurchases, &HardCurrencyPurchaseConfig::IAPId, id);
}

const SkipitPurchaseConfig* SkipitShopBlockConfig::GetById(std::string_view id) const {
  return FindById(Configs, &SkipitPurchaseConfig::Id, id);
}
const SkipitPurchaseConfig* SkipitShopBlockConfig::GetByIapId(std::string_view id) const {
  return FindById(Configs, &SkipitPurchaseConfig::IAPId, id);
}

const StyleTokenPurchaseConfig* StyleTokensShopBlockConfig::GetById(std::string_view id) const {
  return FindById(StyleTokenPurchaseConfigs, &StyleTokenPurchaseConfig::Id, id);
}
const StyleTokenPurchaseConfig* StyleTokensShopBlockConfig::GetByProductId(std::string_view id) const {
  const auto soldAs = [](const StyleTokenPurchaseConfig& purchase) {
    return purchase.IsReal ? purchase.RealPriceProductId : "";
  };
  return id.empty() ? nullptr : FindFirst(StyleTokenPurchaseConfigs, soldAs, id);
}

ItemType GearChestConfig::UsualCurrency() {
  return ItemType::HardCurrency;
}

const GearChestConfig* GearChestsConfig::GetConfig(int id) const {
  return FindFirst(Chests, &GearChestConfig::Id, id);
}

std::string GetGearChestAssetKey(RarityType rarity, bool isOpen) {
  return fmt::format("GearChest_{}{}", Engine::EnumName(rarity), isOpen ? "_Open" : "");
}

const OfferConfig* ShopConfig::TryGetOfferConfigById(std::string_view id) const {
  return FindById(Offers, &OfferConfig::InternalId, id);
}

bool ShopConfig::HasBlock(ShopBlockType type) const {
  return std::ranges::count(ShopBlockOrder, type) > 0;
}

void ShopConfig::ForgetMissingBlocks() {
  if (!HasBlock(ShopBlockType::GearChests)) GearChestsConfig = {};
  if (!HasBlock(ShopBlockType::DailyDeals))
    ShopDailyDealsConfig = {.GeneratedPositions = 0, .FreePositions = 0};
}

}  // namespace Varnholt::Common

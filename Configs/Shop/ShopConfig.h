#pragma once

#include <string_view>

#include "Configs/Shop/GearChestsConfig.h"
#include "Configs/Shop/OfferConfig.h"
#include "Configs/Shop/ShopDailyDealsConfig.h"

namespace Varnholt::Common {

// Ids of products are those of IAPConfig. All lookups give null when there is none.

struct HardCurrencyPurchaseConfig {
  static const Engine::Record& Description();

  // The id of the product; packs for an ad have one, too.
  std::string IAPId;
  int HardCurrencyCount = 0;
  bool IsAds = false;
  // So much more with the player's first purchase for money.
  int PurchasePercentBonus = 0;
};
struct HardCurrencyShopBlockConfig {
  static const Engine::Record& Description();

  std::vector<HardCurrencyPurchaseConfig> HardCurrencyPurchases;
  // The time between two packs for an ad.
  float AdsTimerInHours = 0;

  const HardCurrencyPurchaseConfig* GetHardCurrencyPurchaseById(std::string_view id) const;
};

struct SkipitPurchaseConfig {
  static const Engine::Record& Description();

  std::string Id;
  // The id of the product, where it is sold for money.
  std::string IAPId;
  int SkipitCount = 0;
  int HardCurrencyPrice = 0;
};
struct SkipitShopBlockConfig {
  static const Engine::Record& Description();

  std::vector<SkipitPurchaseConfig> Configs;

  const SkipitPurchaseConfig* GetById(std::string_view id) const;
  const SkipitPurchaseConfig* GetByIapId(std::string_view id) const;
};

struct StyleTokenPurchaseConfig {
  static const Engine::Record& Description();

  std::string Id;
  int Amount = 0;
  // Sold for an ad, for money, or else for items.
  bool IsAds = false;
  bool IsReal = false;
  ItemAmountSerializable InGamePrice;
  std::string RealPriceProductId;
};
struct StyleTokensShopBlockConfig {
  static const Engine::Record& Description();

  std::vector<StyleTokenPurchaseConfig> StyleTokenPurchaseConfigs;
  float AdsTimerInHours = 0;

  const StyleTokenPurchaseConfig* GetById(std::string_view id) const;
  const StyleTokenPurchaseConfig* GetByProductId(std::string_view id) const;
};

DESCRIBED_ENUM(ShopBlockType, None = -1, LimitedOffers = 0, NoAdsOffer = 1, DailyDeals = 2, StyleTokens = 3,
               HardCurrency = 4, ToolUpgrades = 5, GearChests = 6, Skipits = 7, VIPCard = 8);

struct ShopConfig {
  static const Engine::Record& Description();

  Common::SkipitShopBlockConfig SkipitShopBlockConfig;
  Common::HardCurrencyShopBlockConfig HardCurrencyShopBlockConfig;
  Common::GearChestsConfig GearChestsConfig;
  Common::ShopDailyDealsConfig ShopDailyDealsConfig;
  std::vector<OfferConfig> Offers;
  // Switches ads off for good. Without an id there is none.
  OfferConfig NoAdsOfferConfig;
  Common::StyleTokensShopBlockConfig StyleTokensShopBlockConfig;
  // The blocks of the shop from the top of its window.
  std::vector<ShopBlockType> ShopBlockOrder;
  // With this token the player is told of free daily deals.
  std::string FreeDealsNotificationStartToken = "free_deals_notification_start";

  const OfferConfig* TryGetOfferConfigById(std::string_view id) const;
  bool HasBlock(ShopBlockType type) const;
  // What only a block gives is gone with it, so that nothing calls the player to the shop for it.
  void ForgetMissingBlocks();
};

}  // namespace Varnholt::Common

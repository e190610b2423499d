#include "Configs/Checks/PriceChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Shop/Products.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// How often the player pays for something.
enum class Sale { Once, AgainAndAgain, ByItself };

std::string FaultOf(ProductType type, Sale sale) {
  if (sale == Sale::ByItself)
    return type == ProductType::Subscription ? "" : "its product must be a Subscription";
  if (type == ProductType::Subscription) return "only the club's product can be a Subscription";
  return sale == Sale::AgainAndAgain && type == ProductType::NonConsumable
             ? "its product must be Consumable, or it could be bought only once"
             : "";
}

class PriceCheck {
 public:
  PriceCheck(const GameConfig& config, Problems& problems)
      : _products(config.DefaultIAPConfig), _problems(problems) {}

  void CheckProduct(const std::string& place, const std::string& id, Sale sale = Sale::AgainAndAgain) {
    if (id.empty()) return _problems.Add(place, "it has no price: it must name a product or an amount");
    const ProductDataExtended* const product = _products.GetByInternalId(id);
    if (!product) {
      _problems.Add(place, "DefaultIAPConfig has no product {}", id);
    } else if (const std::string fault = FaultOf(product->Type, sale); !fault.empty()) {
      _problems.Add(place, "{}: {}", id, fault);
    }
    if (!_sold.insert(id).second) _problems.Add(place, "the product {} is sold as something else, too", id);
  }
  void CheckAmount(const std::string& place, const ItemAmountSerializable& price) {
    if (price.ItemType == ItemType::None || price.Amount <= 0) {
      _problems.Add(place, "it has no price, so everybody could take it");
    } else {
      CheckCurrency(place, price.ItemType);
    }
  }
  // What may also be free.
  void CheckFee(const std::string& place, const ItemAmountSerializable& price) {
    if (price.ItemType == ItemType::None) return _problems.Add(place, "it must be stated; 0 of it is free");
    CheckCurrency(place, price.ItemType);
    if (price.Amount < 0) _problems.Add(place, "Amount must be at least 0");
  }
  void CheckCurrency(const std::string& place, ItemType currency) {
    const ItemTraits& traits = TraitsOf(currency);
    if (traits.Class != ItemClass::Stackable || !traits.HasCount || !traits.IsGift)
      _problems.Add(place, "nobody can pay with {}", Engine::EnumName(currency));
  }

 private:
  IAPProductConfig _products;
  std::set<std::string> _sold;
  Problems& _problems;
};

void CheckPacks(const ShopConfig& shop, PriceCheck& prices) {
  for (const HardCurrencyPurchaseConfig& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases) {
    if (!pack.IsAds) prices.CheckProduct("ShopConfig.HardCurrencyShopBlockConfig", pack.IAPId);
  }
  for (const SkipitPurchaseConfig& pack : shop.SkipitShopBlockConfig.Configs) {
    if (pack.HardCurrencyPrice <= 0)
      prices.CheckProduct("ShopConfig.SkipitShopBlockConfig: " + pack.Id, pack.IAPId);
  }
  for (const StyleTokenPurchaseConfig& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs) {
    const std::string place = "ShopConfig.StyleTokensShopBlockConfig: " + pack.Id;
    if (pack.IsReal) {
      prices.CheckProduct(place, pack.RealPriceProductId);
    } else if (!pack.IsAds) {
      prices.CheckAmount(place, pack.InGamePrice);
    }
  }
}

void CheckSkins(const SkinsConfig& skins, PriceCheck& prices) {
  for (const SkinConfig& skin : skins.Configs) {
    const std::string place = fmt::format("SkinsConfig.Configs: {}", skin.Id);
    if (skin.IsRealPrice) {
      prices.CheckProduct(place, skin.RealPriceProductId, Sale::Once);
    } else if (skin.Id != skins.DefaultSkinId && skin.ObtainMethod == ObtainType::Default) {
      prices.CheckAmount(place, skin.InGamePriceUnlock);
    }
  }
}

// An offer comes as often as those that it follows. In a row that leads back to itself, none is the last.
Sale FindHowOftenItComes(const ShopConfig& shop, const OfferConfig* offer) {
  for (size_t i = 0; i < shop.Offers.size(); ++i) {
    const OfferStartTriggerData* const start = FindFirst(
        offer->StartTriggersData, &OfferStartTriggerData::TriggerType, OfferStartTriggerType::OfferFinished);
    if (!start) return Sale::Once;
    const OfferConfig* const before = shop.TryGetOfferConfigById(start->Value);
    if (!before || offer->StartTriggersData.size() > 1) break;
    offer = before;
  }
  return Sale::AgainAndAgain;
}

void CheckOffers(const ShopConfig& shop, PriceCheck& prices) {
  for (const OfferConfig& offer : shop.Offers)
    prices.CheckProduct("ShopConfig.Offers", offer.InternalId, FindHowOftenItComes(shop, &offer));
  if (!shop.NoAdsOfferConfig.InternalId.empty())
    prices.CheckProduct("ShopConfig.NoAdsOfferConfig", shop.NoAdsOfferConfig.InternalId, Sale::Once);
}

// The store tells products by their ProductId, and the game by their InternalId.
void CheckStore(const IAPConfig& store, Problems& problems) {
  CheckNames("DefaultIAPConfig.Products", store.Products, problems, &ProductData::ProductId);
  CheckNames("DefaultIAPConfig.Products", store.Products, problems, &ProductData::InternalId);
}

// What opens a chest of gear.
void CheckChests(const GearChestsConfig& chests, PriceCheck& prices) {
  for (const GearChestConfig& chest : chests.Chests) {
    const std::string place = fmt::format("ShopConfig.GearChestsConfig: {}", chest.Id);
    if (chest.KeyType != ItemType::None) prices.CheckCurrency(place, chest.KeyType);
    const bool isOpened = chest.KeyType != ItemType::None || chest.FreeTimerSeconds > 0;
    if (!isOpened || chest.HardCurrencyPrice > 0)
      prices.CheckAmount(place, {chest.HardCurrencyType, chest.HardCurrencyPrice});
  }
}

// The blocks of the shop that are always there.
void CheckBlocks(const GameConfig& config, PriceCheck& prices) {
  if (config.ShopConfig.HasBlock(ShopBlockType::DailyDeals))
    prices.CheckFee("ShopConfig.ShopDailyDealsConfig.RefreshPrice",
                    config.ShopConfig.ShopDailyDealsConfig.RefreshPrice);
  if (!config.ShopConfig.HasBlock(ShopBlockType::ToolUpgrades)) return;
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    for (size_t tier = 1; tier < tool.Tiers.size(); ++tier)
      prices.CheckAmount(fmt::format("ToolsConfig: {}: tier {}", Engine::EnumName(tool.ToolType), tier),
                         tool.Tiers[tier].ShopPrice);
  }
}

// Without a price, raids offer only the ad.
void CheckFeatures(const GameConfig& config, PriceCheck& prices) {
  const auto check = [&](const std::string& place, const ItemAmountSerializable& price) {
    if (price.ItemType != ItemType::None) prices.CheckFee(place, price);
  };
  const RaidsConfig& raids = config.FeaturesConfig.RaidsConfig;
  check("FeaturesConfig.RaidsConfig.StartPrice", raids.StartPrice);
  check("FeaturesConfig.RaidsConfig.RevivePrice", raids.RevivePrice);
  for (const RaidBonusConfig& bonus : raids.PossibleBonuses)
    check("FeaturesConfig.RaidsConfig.PossibleBonuses", bonus.Price);
  for (const RaidPlanetConfig& planet : raids.Planets) {
    for (const RaidLevelConfig& level : planet.Levels)
      check("FeaturesConfig.RaidsConfig: BonusPrice", level.BonusPrice);
  }
  for (const auto& [family, tiers] : config.FeaturesConfig.TimeRiftConfig.TieredBonusPriceConfigs) {
    for (const TieredBonusPriceConfig& tier : tiers)
      check("FeaturesConfig.TimeRiftConfig: " + Engine::EnumName(family), tier.Price);
  }
}

}  // namespace

void CheckPrices(const GameConfig& config, Problems& problems) {
  CheckStore(config.DefaultIAPConfig, problems);
  PriceCheck prices(config, problems);
  prices.CheckFee("CommonPrices.AdsSkipPrice", config.CommonPrices.AdsSkipPrice);
  // Where nobody fights, nobody has to get up.
  if (!config.UnitsTypeConfigs.Monsters.empty())
    prices.CheckFee("RespawnConfig.RespawnPrice", config.RespawnConfig.RespawnPrice);
  CheckPacks(config.ShopConfig, prices);
  CheckSkins(config.SkinsConfig, prices);
  CheckOffers(config.ShopConfig, prices);
  CheckChests(config.ShopConfig.GearChestsConfig, prices);
  CheckBlocks(config, prices);
  CheckFeatures(config, prices);
  if (!config.SubscriptionConfig.ProductId.empty())
    prices.CheckProduct("SubscriptionConfig.ProductId", config.SubscriptionConfig.ProductId, Sale::ByItself);
  if (!config.FeaturesConfig.DailyRewardFeatureConfig.EnableToken.empty())
    prices.CheckProduct("The calendar's golden pass", std::string(GoldenPassProductId));
}

}  // namespace Varnholt::Common

#include "Configs/Checks/ShopChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

class PriceCheck {
 public:
  PriceCheck(const GameConfig& config, Problems& problems)
      : _products(config.DefaultIAPConfig), _problems(problems) {}

  void CheckProduct(const std::string& place, const std::string& id) {
    if (id.empty()) return _problems.Add(place, "it has no price: it must name a product or an amount");
    if (!_products.GetByInternalId(id)) _problems.Add(place, "DefaultIAPConfig has no product {}", id);
    if (!_sold.insert(id).second) _problems.Add(place, "the product {} is sold as something else, too", id);
  }
  void CheckAmount(const std::string& place, const ItemAmountSerializable& price) {
    if (price.ItemType == ItemType::None || price.Amount <= 0)
      _problems.Add(place, "it has no price, so everybody could take it");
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
      prices.CheckProduct(place, skin.RealPriceProductId);
    } else if (skin.Id != skins.DefaultSkinId && skin.ObtainMethod == ObtainType::Default) {
      prices.CheckAmount(place, skin.InGamePriceUnlock);
    }
  }
}

void CheckTools(const GameConfig& config, PriceCheck& prices) {
  if (std::ranges::count(config.ShopConfig.ShopBlockOrder, ShopBlockType::ToolUpgrades) == 0) return;
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    for (size_t tier = 1; tier < tool.Tiers.size(); ++tier)
      prices.CheckAmount(fmt::format("ToolsConfig: {}: tier {}", Engine::EnumName(tool.ToolType), tier),
                         tool.Tiers[tier].ShopPrice);
  }
}

void CheckPrices(const GameConfig& config, Problems& problems) {
  PriceCheck prices(config, problems);
  CheckPacks(config.ShopConfig, prices);
  CheckSkins(config.SkinsConfig, prices);
  CheckTools(config, prices);
  for (const OfferConfig& offer : config.ShopConfig.Offers)
    prices.CheckProduct("ShopConfig.Offers", offer.InternalId);
  for (const auto& [place, id] :
       {std::pair("ShopConfig.NoAdsOfferConfig", config.ShopConfig.NoAdsOfferConfig.InternalId),
        std::pair("SubscriptionConfig.ProductId", config.SubscriptionConfig.ProductId)}) {
    if (!id.empty()) prices.CheckProduct(place, id);
  }
}

void CheckGoods(const ShopConfig& shop, Problems& problems) {
  const auto check = [&](const std::string& place, bool givesSomething) {
    if (!givesSomething) problems.Add(place, "it gives nothing");
  };
  for (const HardCurrencyPurchaseConfig& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases)
    check("ShopConfig.HardCurrencyShopBlockConfig: " + pack.IAPId, pack.HardCurrencyCount > 0);
  for (const SkipitPurchaseConfig& pack : shop.SkipitShopBlockConfig.Configs)
    check("ShopConfig.SkipitShopBlockConfig: " + pack.Id, pack.SkipitCount > 0);
  for (const StyleTokenPurchaseConfig& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs)
    check("ShopConfig.StyleTokensShopBlockConfig: " + pack.Id, pack.Amount > 0);
  for (const OfferConfig& offer : shop.Offers)
    check("ShopConfig.Offers: " + offer.InternalId, !offer.Rewards.empty());
}

// The offers that a token begins, and all that follow them.
std::set<std::string> FindOffersThatBegin(const std::vector<OfferConfig>& offers) {
  std::set<std::string> begun;
  const auto begins = [&](const OfferStartTriggerData& trigger) {
    return trigger.TriggerType == OfferStartTriggerType::TokenAdded || begun.contains(trigger.Value);
  };
  for (size_t round = 0; round < offers.size(); ++round) {
    for (const OfferConfig& offer : offers) {
      if (std::ranges::any_of(offer.StartTriggersData, begins)) begun.insert(offer.InternalId);
    }
  }
  return begun;
}

void CheckStarts(const ShopConfig& shop, Problems& problems) {
  const std::set<std::string> begun = FindOffersThatBegin(shop.Offers);
  for (const OfferConfig& offer : shop.Offers) {
    const std::string place = "ShopConfig.Offers: " + offer.InternalId;
    const auto waitsFor = [&](OfferStartTriggerType type) {
      return FindFirst(offer.StartTriggersData, &OfferStartTriggerData::TriggerType, type);
    };
    for (const auto& [type, value] : offer.StartTriggersData) {
      if (type == OfferStartTriggerType::OfferFinished && !shop.TryGetOfferConfigById(value))
        problems.Add(place, "it follows the offer {}, which does not exist", value);
    }
    if (!begun.contains(offer.InternalId)) problems.Add(place, "it never begins: no token leads to it");
    if (waitsFor(OfferStartTriggerType::TokenAdded) && waitsFor(OfferStartTriggerType::OfferFinished)) {
      problems.Add(place,
                   "its token would begin it out of turn with each start of the game, "
                   "so it must follow an offer that waits for this token");
    }
  }
}

// A game whose data name no token for "no ads" shows none at all.
void CheckNoAds(const OfferConfig& offer, Problems& problems) {
  const auto isToken = [](const ItemAmountSerializable& reward) {
    return reward.ItemType == ItemType::Token && !reward.Data.empty();
  };
  if (!offer.InternalId.empty() && std::ranges::none_of(offer.Rewards, isToken))
    problems.Add("ShopConfig.NoAdsOfferConfig.Rewards", "without its Token nobody would see ads");
}

// Nobody wants to close two windows before he can play.
void CheckOpening(const ShopConfig& shop, Problems& problems) {
  const auto opensAtLaunch = [](const OfferConfig& offer) {
    return std::ranges::any_of(offer.PossibleShowTriggerData, [](const OfferShowTriggerData& trigger) {
      return trigger.TriggerType == OfferShowTriggerType::OnLaunch;
    });
  };
  if (std::ranges::count_if(shop.Offers, opensAtLaunch) > 1)
    problems.Add("ShopConfig.Offers", "one offer at most may open OnLaunch");
}

}  // namespace

void CheckShop(const GameConfig& config, Problems& problems) {
  const ShopConfig& shop = config.ShopConfig;
  CheckPrices(config, problems);
  CheckGoods(shop, problems);
  CheckStarts(shop, problems);
  CheckOpening(shop, problems);
  CheckNoAds(shop.NoAdsOfferConfig, problems);
}

}  // namespace Varnholt::Common

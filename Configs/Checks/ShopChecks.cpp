#include "Configs/Checks/ShopChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/PriceChecks.h"
#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// What costs money goes by its product. For all else the player would get the first pack with the id.
template <class T>
void CheckIds(const std::string& place, const std::vector<T>& packs, std::string T::*id,
              bool (*isForMoney)(const T&), Problems& problems) {
  for (const T& pack : packs) {
    if (!isForMoney(pack) && FindFirst(packs, id, pack.*id) != &pack)
      problems.Add(place, "\"{}\": each pack needs an id of its own", pack.*id);
  }
}

void CheckPacks(const ShopConfig& shop, Problems& problems) {
  using Coins = HardCurrencyPurchaseConfig;
  using Skipits = SkipitPurchaseConfig;
  using StyleTokens = StyleTokenPurchaseConfig;
  CheckIds<Coins>(
      "ShopConfig.HardCurrencyShopBlockConfig", shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases,
      &Coins::IAPId, [](const Coins& pack) { return !pack.IsAds; }, problems);
  CheckIds<Skipits>(
      "ShopConfig.SkipitShopBlockConfig", shop.SkipitShopBlockConfig.Configs, &Skipits::Id,
      [](const Skipits& pack) { return pack.HardCurrencyPrice <= 0; }, problems);
  CheckIds<StyleTokens>(
      "ShopConfig.StyleTokensShopBlockConfig", shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs,
      &StyleTokens::Id, [](const StyleTokens& pack) { return pack.IsReal; }, problems);
}

// The same for outfits, which the player may have bought.
void CheckSkins(const SkinsConfig& skins, Problems& problems) {
  for (const SkinConfig& skin : skins.Configs) {
    if (skins.GetSkinConfig(skin.Id) != &skin)
      problems.Add("SkinsConfig.Configs", "{}: each skin needs an Id of its own", skin.Id);
  }
}

// The offers that a token begins, and all that follow them.
std::set<std::string> FindOffersThatBegin(const std::vector<OfferConfig>& offers) {
  std::set<std::string> begun;
  const auto begins = [&](const OfferStartTriggerData& trigger) {
    return trigger.TriggerType == OfferStartTriggerType::TokenAdded ||
           (trigger.TriggerType == OfferStartTriggerType::OfferFinished && begun.contains(trigger.Value));
  };
  for (size_t round = 0; round < offers.size(); ++round) {
    for (const OfferConfig& offer : offers) {
      if (std::ranges::any_of(offer.StartTriggersData, begins)) begun.insert(offer.InternalId);
    }
  }
  return begun;
}

// Whether it can come true, and is not true of everybody. An empty condition is none.
bool CanBeHad(const ItemAmountSerializable& item) {
  if (item.ItemType == ItemType::None) return true;
  if (item.ItemType == ItemType::Token) return !item.Data.empty();
  const ItemTraits& traits = TraitsOf(item.ItemType);
  return traits.IsGift && (item.Amount > 0 || !traits.HasCount);
}

void CheckGoods(const OfferConfig& offer, const std::string& place, Problems& problems) {
  if (offer.Rewards.empty()) problems.Add(place, "it gives nothing");
  for (const ConditionOffData& condition : offer.ConditionsOffData) {
    if (!CanBeHad(condition.ItemCondition))
      problems.Add(place, "ConditionsOffData must name what some heroes have: an amount, a skin or a token");
  }
}

void CheckOffers(const ShopConfig& shop, Problems& problems) {
  const std::set<std::string> begun = FindOffersThatBegin(shop.Offers);
  for (const OfferConfig& offer : shop.Offers) {
    const std::string place = "ShopConfig.Offers: " + offer.InternalId;
    CheckGoods(offer, place, problems);
    const auto waitsFor = [&](OfferStartTriggerType type) {
      return FindFirst(offer.StartTriggersData, &OfferStartTriggerData::TriggerType, type);
    };
    for (const auto& [type, value] : offer.StartTriggersData) {
      if (type == OfferStartTriggerType::OfferFinished && !shop.TryGetOfferConfigById(value))
        problems.Add(place, "it follows the offer {}, which does not exist", value);
    }
    if (offer.IsRepeatable && !waitsFor(OfferStartTriggerType::OfferFinished))
      problems.Add(place, "IsRepeatable: it would come only once, so it must follow another offer");
    if (!begun.contains(offer.InternalId)) problems.Add(place, "it never begins: no token leads to it");
    if (waitsFor(OfferStartTriggerType::TokenAdded) && waitsFor(OfferStartTriggerType::OfferFinished)) {
      problems.Add(place,
                   "its token would begin it out of turn with each start of the game: leave out TokenAdded, "
                   "and let the first offer of the row wait for the token");
    }
  }
}

// A game whose data name no token for "no ads" shows none at all.
void CheckNoAds(const OfferConfig& offer, Problems& problems) {
  const auto isToken = [](const ItemAmountSerializable& reward) {
    return reward.ItemType == ItemType::Token && !reward.Data.empty();
  };
  if (offer.InternalId.empty()) return;
  const std::string place = "ShopConfig.NoAdsOfferConfig.Rewards";
  if (std::ranges::none_of(offer.Rewards, isToken))
    problems.Add(place, "without its Token nobody would see ads");
  if (!std::ranges::all_of(offer.Rewards, isToken))
    problems.Add(place, "it gives its Token alone: other goods need an offer of their own");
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
  CheckPacks(shop, problems);
  CheckSkins(config.SkinsConfig, problems);
  CheckOffers(shop, problems);
  CheckOpening(shop, problems);
  CheckNoAds(shop.NoAdsOfferConfig, problems);
}

}  // namespace Varnholt::Common

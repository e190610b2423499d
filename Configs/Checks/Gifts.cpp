#include "Configs/Checks/Gifts.h"

#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

bool IsForMoney(const std::string& place) {
  return place.starts_with("ShopConfig.Offers") || place.starts_with("SubscriptionConfig") ||
         place.starts_with("FeaturesConfig.DailyRewardFeatureConfig.Paid");
}

// What the shop sells for other goods, or gives for an ad.
std::set<ItemType> FindSold(const ShopConfig& shop) {
  std::set<ItemType> sold;
  for (const HardCurrencyPurchaseConfig& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases) {
    if (pack.IsAds) sold.insert(ItemType::HardCurrency);
  }
  for (const SkipitPurchaseConfig& pack : shop.SkipitShopBlockConfig.Configs) {
    if (pack.HardCurrencyPrice > 0) sold.insert(ItemType::Skipit);
  }
  for (const StyleTokenPurchaseConfig& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs) {
    if (!pack.IsReal) sold.insert(ItemType::StyleToken);
  }
  return sold;
}

}  // namespace

Gifts::Gifts(const GameConfig& config) {
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    if (IsForMoney(place)) return;
    const bool isOfQuest = place.starts_with("QuestTreeConfig") && place.find(".Rewards") != place.npos;
    const bool isOnMap = place.starts_with("maps/");
    (isOfQuest ? _ofQuests : isOnMap ? _onMaps : _anywhere).insert(reward.ItemType);
  });
  const auto leaveOut = [&](ItemType product) {
    // Whoever makes money, it also comes from the shop.
    if (StaticCaches::IsItem(StaticCaches::CurrencyItems, product)) return;
    for (std::set<ItemType>* const gifts : {&_anywhere, &_onMaps, &_ofQuests}) gifts->erase(product);
  };
  for (const ResourceDepositTypeConfig& type : config.GameObjectConfigs.ResourceDeposits)
    leaveOut(type.ResourceType);
  for (const ConverterTypeConfig& type : config.GameObjectConfigs.Converters)
    leaveOut(type.Contract.Reward.ItemType);
  _anywhere.merge(FindSold(config.ShopConfig));
  std::erase_if(_onMaps, [&](ItemType item) { return _anywhere.contains(item); });
  std::erase_if(_ofQuests, [&](ItemType item) { return _anywhere.contains(item) || _onMaps.contains(item); });
}

bool Gifts::Take(const ItemAmounts& gifts) {
  const size_t before = _taken.size();
  for (const ItemAmountSerializable& gift : gifts) {
    if (_onMaps.contains(gift.ItemType) || _ofQuests.contains(gift.ItemType)) _taken.insert(gift.ItemType);
  }
  return _taken.size() > before;
}

bool Gifts::TakeFrom(const Gifts& other) {
  const size_t before = _taken.size();
  _taken.insert(other._taken.begin(), other._taken.end());
  return _taken.size() > before;
}

}  // namespace Varnholt::Common

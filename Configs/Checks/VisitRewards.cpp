#include "Configs/Checks/VisitRewards.h"

#include <algorithm>

#include "Configs/Checks/ContentWalk.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Whether the field holds something for the player. Amounts in all other fields are asked of him.
bool IsGiven(const Engine::Field& field) {
  constexpr std::string_view Names[] = {"Reward", "Loot", "Resources", "FreeItems"};
  return std::ranges::any_of(
      Names, [&](std::string_view name) { return field.Name.find(name) != std::string::npos; });
}

}  // namespace

void VisitRewards(const GameConfig& config, const VisitReward& visit) {
  const VisitValue pick = [&](const std::string& place, const Engine::Field& field, const Engine::Type& type,
                              const void* value) {
    if (!IsGiven(field)) return;
    if (&type == &Engine::TypeOf<ItemAmountSerializable>())
      visit(place, *static_cast<const ItemAmountSerializable*>(value));
    if (&type == &Engine::TypeOf<DailyDealFreeItemConfig>()) {
      const auto& deal = *static_cast<const DailyDealFreeItemConfig*>(value);
      if (!deal.IsAmountMustBeGenerated) visit(place, {deal.ItemType, deal.Amount});
    }
  };
  WalkContent(config, pick);
}

void VisitRepeatedRewards(const GameConfig& config, const VisitReward& visit) {
  constexpr std::string_view Repeated[] = {"TimerRewardConfig", "DailyDealFreeItems", "RaidsConfig",
                                           "SubscriptionConfig.DayRewards"};
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    const auto isHere = [&](std::string_view part) { return place.find(part) != place.npos; };
    if (std::ranges::any_of(Repeated, isHere)) visit(place, reward);
  });
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const MapChestConfig& chest : map->Chests) {
      if (chest.IsRepeatable) visit(PlaceOf(*map, "chest", chest) + ".Reward", chest.Reward);
    }
  }
}

std::set<ItemType> FindWhatIsAskedFor(const GameConfig& config) {
  std::set<ItemType> items;
  WalkContent(config, [&](const std::string&, const Engine::Field& field, const Engine::Type& type,
                          const void* value) {
    if (&type == &Engine::TypeOf<ItemAmountSerializable>() && !IsGiven(field))
      items.insert(static_cast<const ItemAmountSerializable*>(value)->ItemType);
  });
  for (const GearChestConfig& chest : config.ShopConfig.GearChestsConfig.Chests) items.insert(chest.KeyType);
  return items;
}

bool IsShown(const std::string& place, const ItemAmountSerializable& reward) {
  const bool isAlone = place.ends_with("Reward") || place.find("TimerRewardConfig") != place.npos;
  return isAlone || reward.ItemType != ItemType::Token;
}

}  // namespace Varnholt::Common

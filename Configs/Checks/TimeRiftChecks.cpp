#include "Configs/Checks/TimeRiftChecks.h"

#include <algorithm>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Checks/BonusChecks.h"
#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

constexpr std::string_view Place = "FeaturesConfig.TimeRiftConfig";

// The tier of a family is found by the kind of its bonus, so no two may have the same.
constexpr std::pair<TieredBonusType, BonusType> Families[] = {
    {TieredBonusType::TimeRiftHP, BonusType::MaxHP_Absolute},
    {TieredBonusType::TimeRiftMoveSpeed, BonusType::MoveSpeed},
    {TieredBonusType::TimeRiftGatherSpeed, BonusType::GatherSpeed},
    {TieredBonusType::TimeRiftDoubleGatherTime, BonusType::DoubleGatherTime},
    {TieredBonusType::TimeRiftAdvertisingChestValue, BonusType::AdvertisingChestResourceGather}};

// Tiers are bought one after the other.
template <class Tier>
bool AreInOrder(const std::vector<Tier>& tiers) {
  for (size_t i = 0; i < tiers.size(); ++i) {
    if (tiers[i].Tier != static_cast<int>(i) + 1) return false;
  }
  return !tiers.empty();
}

// A family without tiers and prices is not for sale.
void CheckFamily(const GameConfig& config, TieredBonusType family, BonusType type, Problems& problems) {
  const std::string name = Engine::EnumName(family);
  const TieredBonusConfig* const bonus = FindIn(config.BonusesConfig.TieredBonuses, family);
  const auto* const prices = FindIn(config.FeaturesConfig.TimeRiftConfig.TieredBonusPriceConfigs, family);
  if (!bonus && !prices) return;
  if (!bonus || !prices) return problems.Add(Place, "{} needs prices, and tiers in BonusesConfig", name);
  if (type == BonusType::DoubleGatherTime &&
      config.FeaturesConfig.DoubleGatherFeatureConfig.EnableToken.empty())
    problems.Add(Place, "{}: there is no double gathering: leave it out, here and in BonusesConfig", name);
  if (bonus->BonusConfig.BonusType != type)
    problems.Add("BonusesConfig.TieredBonuses", "{} must give {}", name, Engine::EnumName(type));
  if (!AreInOrder(bonus->TieredConfig) || !AreInOrder(*prices) ||
      bonus->TieredConfig.size() != prices->size())
    problems.Add(Place, "{}: the tiers 1, 2 and so on must each have a value and a price", name);
  float last = 0;
  for (const TierBonusConfig& tier : bonus->TieredConfig) {
    const std::string fault = FindFaultOfStrength(type, tier.TieredValue, bonus->BonusConfig.IsPercent);
    if (!fault.empty())
      problems.Add("BonusesConfig.TieredBonuses", "{}: tier {}: {}", name, tier.Tier, fault);
    if (tier.TieredValue <= std::exchange(last, tier.TieredValue))
      problems.Add("BonusesConfig.TieredBonuses", "{}: tier {} must give more than the one before", name,
                   tier.Tier);
  }
  for (const TieredBonusPriceConfig& price : *prices) {
    if (price.Price.ItemType == ItemType::None)
      problems.Add(Place, "{}: tier {} has no price", name, price.Tier);
  }
}

}  // namespace

void CheckTimeRift(const GameConfig& config, Problems& problems) {
  const TimeRiftConfig& rift = config.FeaturesConfig.TimeRiftConfig;
  if (rift.EnableToken.empty()) return;
  for (const auto& [family, type] : Families) CheckFamily(config, family, type, problems);
  for (const ItemType kept : rift.SavableStackableItems) {
    if (kept == ItemType::HeroLevel || kept == ItemType::Experience)
      problems.Add(Place, "SavableStackableItems: who begins anew begins with the first level");
    if (TraitsOf(kept).Class != ItemClass::Stackable || !TraitsOf(kept).IsGift)
      problems.Add(Place, "SavableStackableItems: {}: only what is counted can be kept",
                   Engine::EnumName(kept));
  }
}

}  // namespace Varnholt::Common

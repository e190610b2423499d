#include "Configs/Checks/GearChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Bonuses/BonusTraits.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Checks/BonusChecks.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

// Merging brings each gear to the best rarity in the end.
void CheckStrengths(const GearConfig& gear, const BonusesConfig& bonuses, Problems& problems) {
  if (gear.BonusType == BonusType::None) return;
  const std::string bonus = Engine::EnumName(gear.BonusType);
  const std::string place = fmt::format("GearsConfig: {}: {}", Engine::EnumName(gear.GearType), bonus);
  const std::vector<BonusConfig> kinds = bonuses.GetBonusConfigsByType(gear.BonusType);
  if (kinds.empty()) return problems.Add(place, "BonusesConfig.Bonuses must have it");
  if (TraitsOf(gear.BonusType).NeedsItem) problems.Add(place, "gear cannot give it");
  for (int i = 0; i <= static_cast<int>(RarityType::Legendary); ++i) {
    const auto rarity = static_cast<RarityType>(i);
    const std::string fault =
        FindFaultOfStrength(gear.BonusType, gear.GetBonusValue(rarity), kinds.front().IsPercent);
    if (fault.empty()) continue;
    return problems.Add(place, "the RarityValue of {}, and the {} in BonusesConfig.Bonuses: {}",
                        Engine::EnumName(rarity), bonus, fault);
  }
}

// Each kill begins or prolongs another bonus, whose end is not told by the gear.
void CheckKillBonus(const BonusesConfig& bonuses, Problems& problems) {
  const std::vector<BonusConfig> after =
      bonuses.GetBonusConfigsByType(BonusType::MonsterKillGatherAdditional);
  if (after.empty() || after.front().BonusTime <= 0)
    problems.Add("BonusesConfig.Bonuses",
                 "gear with MonsterKillGather needs MonsterKillGatherAdditional, whose "
                 "BonusTime is how many seconds it lasts after a kill");
}

bool HasTexts(const GearConfig& gear) {
  const bool isOnlyOwned = gear.BonusType == BonusType::None;
  return !gear.NameKey.empty() &&
         (isOnlyOwned ||
          !(gear.DescriptionKey.empty() || gear.EffectTitleKey.empty() || gear.ValueTemplateKey.empty()));
}

void CheckGears(const GameConfig& config, Problems& problems) {
  std::set<GearType> known;
  for (const GearConfig& gear : config.GearsConfig.Gears) {
    if (gear.GearType == GearType::None || !known.insert(gear.GearType).second)
      problems.Add("GearsConfig.Gears", "{}: each needs a GearType of its own",
                   Engine::EnumName(gear.GearType));
    if (!HasTexts(gear))
      problems.Add(
          "GearsConfig: " + Engine::EnumName(gear.GearType),
          "it needs NameKey, DescriptionKey, EffectTitleKey and ValueTemplateKey, to say what it does");
    CheckStrengths(gear, config.BonusesConfig, problems);
    if (gear.BonusType == BonusType::MonsterKillGather) CheckKillBonus(config.BonusesConfig, problems);
  }
  if (known.empty() && !config.ShopConfig.GearChestsConfig.Chests.empty())
    problems.Add("GearsConfig.Gears", "the chests of ShopConfig need a gear to give");
}

void CheckChests(const std::vector<GearChestConfig>& chests, Problems& problems) {
  std::set<int> ids;
  for (const GearChestConfig& chest : chests) {
    const std::string place = fmt::format("ShopConfig.GearChestsConfig: chest {}", chest.Id);
    if (!ids.insert(chest.Id).second) problems.Add(place, "another one has this Id");
    if (std::ranges::none_of(chest.RarityWeights,
                             [](const RarityWeight& rarity) { return rarity.Weight > 0; }))
      problems.Add(place, "it needs RarityWeights, or it never gives more than a common gear");
  }
}

void CheckKeys(const GameConfig& config, Problems& problems) {
  const std::set<ItemType> askedFor = FindWhatIsAskedFor(config);
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    const ItemType key = reward.ItemType;
    if (StaticCaches::IsItem(StaticCaches::ChestKeysItems, key) && !askedFor.contains(key))
      problems.Add(
          place,
          "it opens nothing: the shop needs its block GearChests, and there a chest with the KeyType {}",
          Engine::EnumName(key));
  });
}

}  // namespace

void CheckGear(const GameConfig& config, Problems& problems) {
  // Gear that is not on the list is in no window.
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    if (TraitsOf(reward.ItemType).Class == ItemClass::TieredStackable &&
        !config.GearsConfig.GetGear(static_cast<GearType>(reward.ItemType)))
      problems.Add(place, "GearsConfig has no gear {}", Engine::EnumName(reward.ItemType));
  });
  CheckGears(config, problems);
  CheckChests(config.ShopConfig.GearChestsConfig.Chests, problems);
  CheckKeys(config, problems);
}

}  // namespace Varnholt::Common

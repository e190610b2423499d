#include "Configs/Checks/BonusChecks.h"

#include "Configs/Bonuses/BonusTraits.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

std::string FindFault(const BonusConfig& bonus) {
  const BonusTraits& traits = TraitsOf(bonus.BonusType);
  if (bonus.BonusType == BonusType::None) return "BonusType must say what it does";
  if (traits.IsOnlyOfGear) return "only gear can give it";
  if (traits.NeedsItem && !dynamic_cast<const ResourceBonusAdditionalData*>(bonus.AdditionalData.get()))
    return "its AdditionalData must be ResourceBonusAdditionalData with the ItemType";
  return FindFaultOfStrength(bonus.BonusType, bonus.BonusValue, bonus.IsPercent);
}

void CheckBonus(const std::string& place, const BonusConfig& bonus, Problems& problems) {
  const std::string fault = FindFault(bonus);
  if (!fault.empty()) problems.Add(place, "{}: {}", Engine::EnumName(bonus.BonusType), fault);
}

// Skins give theirs from the purchase on, whatever he wears.
void CheckLasting(const std::string& place, const BonusConfig& bonus, Problems& problems) {
  CheckBonus(place, bonus, problems);
  if (bonus.BonusTime > 0)
    problems.Add(place, "{}: skins give it for ever: BonusTime must be -1",
                 Engine::EnumName(bonus.BonusType));
  if (bonus.BonusType == BonusType::BusyTime)
    problems.Add(place, "BusyTime: who has the skin could never fight again");
}

void CheckPlaces(const MapConfig& map, Problems& problems) {
  VisitObjects(map, [&]<class T>(const std::string& place, const T& object) {
    if constexpr (std::derived_from<T, ObstaclePlacementConfig>) {
      const auto* const given =
          dynamic_cast<const ObstacleBonusAdditionalConfig*>(object.AdditionalConfig.get());
      if (given)
        CheckBonus(place,
                   {.BonusType = given->Type, .BonusValue = given->Value, .IsPercent = given->IsPercent},
                   problems);
    }
  });
}

}  // namespace

std::string FindFaultOfStrength(BonusType type, float value, bool isPercent) {
  switch (TraitsOf(type).Measure) {
    case BonusMeasure::Factor:
      return isPercent && value > 0 && value != 1 ? "" : "it is a factor, 1.25 for 25 % more, with IsPercent";
    case BonusMeasure::Amount:
      return !isPercent && value != 0 ? "" : "it is what is added, 10 for 10 more, without IsPercent";
    case BonusMeasure::Chance: return value > 0 && value <= 1 ? "" : "it is a chance, 0.15 for 15 %";
    default: return "";
  }
}

void CheckBonuses(const GameConfig& config, Problems& problems) {
  for (const SkinConfig& skin : config.SkinsConfig.Configs) {
    for (const BonusConfig& bonus : skin.Bonuses)
      CheckLasting("SkinsConfig: " + skin.NameKey, bonus, problems);
  }
  for (const RaidBonusConfig& bonus : config.FeaturesConfig.RaidsConfig.PossibleBonuses)
    CheckBonus("FeaturesConfig.RaidsConfig.PossibleBonuses", bonus.Bonus, problems);
  BonusConfig respawn = config.RespawnConfig.RespawnBonus;
  // There a factor may be told as one: "X2".
  respawn.IsPercent |= TraitsOf(respawn.BonusType).Measure == BonusMeasure::Factor;
  if (respawn.BonusType != BonusType::None) CheckBonus("RespawnConfig.RespawnBonus", respawn, problems);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) CheckPlaces(*map, problems);
}

}  // namespace Varnholt::Common

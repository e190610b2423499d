#include "Configs/Raids/RaidsConfig.h"

#include "Configs/Lookup.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

// Both windows show six rewards at most.
DESCRIBE_WITH(
    RaidLevelConfig,
    .Count("Rewards", 1, 6).AtLeast("HardCurrencyBonusInPercent", 0).AtLeast("AdsBonusInPercent", 0),
    GlobalIdx, Map, MinHeroLevel, MaxHeroLevel, Rewards, HardCurrencyBonusInPercent, BonusPrice,
    AdsBonusInPercent);
DESCRIBE(RaidPlanetConfig, PlanetId, Levels);
DESCRIBE(RaidBonusConfig, Bonus, Price, IsAdsPurchaseAvailable);
DESCRIBE_WITH(RaidsConfig, .AtLeast("SkipitsStartPrice", 0).Count("PossibleBonuses", 0, 8), EnableToken,
              Planets, StartPrice, SkipitsStartPrice, RevivePrice, MaxFuelCount, PossibleBonuses);

const RaidPlanetConfig* RaidsConfig::GetPlanetConfigByName(const std::string& planetId) const {
  return FindFirst(Planets, &RaidPlanetConfig::PlanetId, planetId);
}

const RaidPlanetConfig* RaidsConfig::GetPlanetConfigByMapName(const std::string& mapId) const {
  const auto hasMap = [&](const RaidPlanetConfig& planet) {
    return FindFirst(
               planet.Levels, [](const RaidLevelConfig& level) { return level.Map.Key; }, mapId) != nullptr;
  };
  return FindFirst(Planets, hasMap, true);
}

const RaidBonusConfig* RaidsConfig::GetBonusByBonusType(BonusType type) const {
  return FindFirst(
      PossibleBonuses, [](const RaidBonusConfig& bonus) { return bonus.Bonus.BonusType; }, type);
}

}  // namespace Varnholt::Common

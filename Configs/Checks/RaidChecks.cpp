#include "Configs/Checks/RaidChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

constexpr std::string_view Section = "FeaturesConfig.RaidsConfig";

void CheckLevel(const RaidLevelConfig& level, int firstHeroLevel, Problems& problems) {
  const std::string place = fmt::format("{}: raid {}", Section, level.GlobalIdx);
  if (level.MinHeroLevel > firstHeroLevel)
    problems.Add(Section, "heroes of level {} to {} have no raid", firstHeroLevel, level.MinHeroLevel - 1);
  if (level.MinHeroLevel < firstHeroLevel)
    problems.Add(place, "MinHeroLevel: the raid before is for heroes up to level {}", firstHeroLevel - 1);
  // It is over when all its monsters are beaten.
  if (!level.Map || level.Map->MapProperties.MapType != MapType::Raid || level.Map->Monsters.empty())
    problems.Add(place, "its map must be of the type Raid, with monsters on it");
  const auto isToken = [](const auto& reward) { return reward.ItemType == ItemType::Token; };
  if (!level.Rewards.empty() && std::ranges::all_of(level.Rewards, isToken))
    problems.Add(place, "Rewards need something that the player sees; tokens are not");
}

void CheckLevels(const GameConfig& config, Problems& problems) {
  std::set<std::string> planets;
  int firstHeroLevel = 1;
  for (const RaidPlanetConfig& planet : config.FeaturesConfig.RaidsConfig.Planets) {
    if (!config.PlanetsConfig.GetPlanetById(planet.PlanetId) || !planets.insert(planet.PlanetId).second)
      problems.Add(Section, "PlanetId \"{}\": it must be a planet of PlanetsConfig, and each has one entry",
                   planet.PlanetId);
    for (const RaidLevelConfig& level : planet.Levels) {
      CheckLevel(level, firstHeroLevel, problems);
      firstHeroLevel = level.MaxHeroLevel + 1;
    }
  }
}

void CheckFuel(const RaidsConfig& raids, Problems& problems) {
  if (raids.StartPrice.ItemType == ItemType::None) problems.Add(Section, "StartPrice must say what it takes");
  if (raids.StartPrice.ItemType == ItemType::Fuel && raids.StartPrice.Amount > raids.MaxFuelCount)
    problems.Add(Section, "StartPrice: the tank is full at {}, the MaxFuelCount", raids.MaxFuelCount);
}

// Windows and rules find a bonus by its kind.
void CheckBonuses(const GameConfig& config, Problems& problems) {
  const std::vector<RaidBonusConfig>& bonuses = config.FeaturesConfig.RaidsConfig.PossibleBonuses;
  std::set<BonusType> kinds;
  for (const RaidBonusConfig& bonus : bonuses) {
    const std::string place =
        fmt::format("{}.PossibleBonuses: {}", Section, Engine::EnumName(bonus.Bonus.BonusType));
    if (!kinds.insert(bonus.Bonus.BonusType).second) problems.Add(place, "it is there twice");
    if (bonus.Price.ItemType == ItemType::None && !bonus.IsAdsPurchaseAvailable)
      problems.Add(place, "it needs a Price, or IsAdsPurchaseAvailable");
  }
  const auto isTerminal = [](const ObstacleConfig& obstacle) {
    return obstacle.Type == ObstacleType::RaidBonusTerminal;
  };
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    if (bonuses.empty() && std::ranges::any_of(map->Obstacles, isTerminal))
      problems.Add("maps/" + map->Id, "its RaidBonusTerminal needs PossibleBonuses in {}", Section);
  }
}

}  // namespace

void CheckRaids(const GameConfig& config, Problems& problems) {
  const RaidsConfig& raids = config.FeaturesConfig.RaidsConfig;
  // Maps may stay behind in a game without raids.
  if (raids.EnableToken.empty() && raids.Planets.empty()) return;
  CheckBonuses(config, problems);
  if (std::ranges::all_of(raids.Planets,
                          [](const RaidPlanetConfig& planet) { return planet.Levels.empty(); }))
    return problems.Add(Section, "whoever has the EnableToken needs a raid");
  CheckLevels(config, problems);
  if (!raids.EnableToken.empty()) CheckFuel(raids, problems);
}

}  // namespace Varnholt::Common

#pragma once

#include <string>
#include <vector>

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Assets/AssetRef.h"

namespace Varnholt::Common {

struct MapConfig;

struct RaidLevelConfig {
  static const Engine::Record& Description();

  // Its number over all planets.
  int GlobalIdx = 0;
  Engine::AssetRef<MapConfig> Map;
  // The heroes that it is meant for.
  int MinHeroLevel = 0;
  int MaxHeroLevel = 0;
  ItemAmounts Rewards;
  // How much more the rewards are for a price, and for an ad.
  int HardCurrencyBonusInPercent = 0;
  ItemAmountSerializable BonusPrice;
  int AdsBonusInPercent = 0;
};

struct RaidPlanetConfig {
  static const Engine::Record& Description();

  std::string PlanetId;
  std::vector<RaidLevelConfig> Levels;
};

// A bonus that can be bought for a raid.
struct RaidBonusConfig {
  static const Engine::Record& Description();

  BonusConfig Bonus;
  ItemAmountSerializable Price;
  bool IsAdsPurchaseAvailable = false;
};

struct RaidsConfig {
  static const Engine::Record& Description();

  // Raids are open to a hero with this token.
  std::string EnableToken;
  std::vector<RaidPlanetConfig> Planets;
  // A raid costs fuel, or skipits instead.
  ItemAmountSerializable StartPrice;
  int SkipitsStartPrice = 0;
  ItemAmountSerializable RevivePrice;
  // Fuel comes back up to this amount.
  int MaxFuelCount = 0;
  std::vector<RaidBonusConfig> PossibleBonuses;

  // Each is null when there is none.
  const RaidPlanetConfig* GetPlanetConfigByName(const std::string& planetId) const;
  const RaidPlanetConfig* GetPlanetConfigByMapName(const std::string& mapId) const;
  const RaidBonusConfig* GetBonusByBonusType(BonusType type) const;
};

}  // namespace Varnholt::Common

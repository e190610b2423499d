#pragma once

#include <map>
#include <optional>
#include <vector>

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/TieredBonusType.h"

namespace Varnholt::Common {

struct TierBonusConfig {
  static const Engine::Record& Description();

  int Tier = 0;
  float TieredValue = 0;
};

struct TieredBonusConfig {
  static const Engine::Record& Description();

  // What all tiers have in common.
  Common::BonusConfig BonusConfig;
  std::vector<TierBonusConfig> TieredConfig;
};

struct BonusesConfig {
  static const Engine::Record& Description();

  // What gear can do. Its BonusValue only matters to the debug console: the gear says how much it gives.
  std::vector<BonusConfig> Bonuses;
  std::map<TieredBonusType, TieredBonusConfig> TieredBonuses;

  std::vector<BonusConfig> GetBonusConfigsByType(BonusType type) const;
  // None for a tier that does not exist.
  std::optional<BonusConfig> GetTieredBonusForTier(TieredBonusType type, int tier) const;
};

}  // namespace Varnholt::Common

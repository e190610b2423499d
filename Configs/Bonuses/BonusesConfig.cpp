#include "Configs/Bonuses/BonusesConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(TierBonusConfig, Tier, TieredValue);
DESCRIBE(TieredBonusConfig, BonusConfig, TieredConfig);
DESCRIBE(BonusesConfig, Bonuses, TieredBonuses);

std::vector<BonusConfig> BonusesConfig::GetBonusConfigsByType(BonusType type) const {
  std::vector<BonusConfig> found;
  for (const BonusConfig& bonus : Bonuses) {
    if (bonus.BonusType == type) found.push_back(bonus);
  }
  return found;
}

std::optional<BonusConfig> BonusesConfig::GetTieredBonusForTier(TieredBonusType type, int tier) const {
  const auto tiers = TieredBonuses.find(type);
  if (tiers == TieredBonuses.end()) return std::nullopt;
  const TierBonusConfig* const found = FindFirst(tiers->second.TieredConfig, &TierBonusConfig::Tier, tier);
  if (!found) return std::nullopt;
  BonusConfig bonus = tiers->second.BonusConfig;
  bonus.BonusValue = found->TieredValue;
  return bonus;
}

}  // namespace Varnholt::Common

#pragma once

#include <map>

#include "Configs/Bonuses/BonusCreationData.h"
#include "Configs/Bonuses/TieredBonusType.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Configs/Raids/RaidsConfig.h"

namespace Varnholt::Common {

// For a while the hero gathers twice as much.
struct DoubleGatherFeatureConfig {
  static const Engine::Record& Description();

  std::string EnableToken;
  Common::BonusConfig BonusConfig;
  // The time between two ads for the bonus.
  float DoubleGatherAdsDelayInSec = 60;

  // The bonus as it is given to the hero.
  BonusCreationData GenerateBonusData(int producerEntityId, Engine::DateTime utcNow) const;
};

struct TieredBonusPriceConfig {
  static const Engine::Record& Description();

  int Tier = 0;
  ItemAmountSerializable Price;
};

struct TimeRiftConfig {
  static const Engine::Record& Description();

  std::string EnableToken;
  std::map<TieredBonusType, std::vector<TieredBonusPriceConfig>> TieredBonusPriceConfigs;
  // What the hero keeps when he begins anew.
  std::vector<ItemType> SavableStackableItems;

  // The price of the tier. An unknown one has none.
  ItemAmountSerializable GetPriceFor(TieredBonusType type, int tier) const;
};

// Features that begin when the hero gets their token.
struct FeaturesConfig {
  static const Engine::Record& Description();

  Common::DoubleGatherFeatureConfig DoubleGatherFeatureConfig;
  Common::DailyRewardFeatureConfig DailyRewardFeatureConfig;
  Common::RaidsConfig RaidsConfig;
  Common::TimeRiftConfig TimeRiftConfig;
};

}  // namespace Varnholt::Common

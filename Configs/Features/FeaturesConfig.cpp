#include "Configs/Features/FeaturesConfig.h"

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(DoubleGatherFeatureConfig, EnableToken, BonusConfig, DoubleGatherAdsDelayInSec);
DESCRIBE(DayRewardConfig, Day, UniqueReward, CommonReward, UniqueRewardId, CommonRewardId);
DESCRIBE(DailyRewardFeatureConfig, EnableToken, Free, Paid, GlobalQuestIdForNotificationActivation);
DESCRIBE(TieredBonusPriceConfig, Tier, Price);
DESCRIBE(TimeRiftConfig, EnableToken, TieredBonusPriceConfigs, SavableStackableItems);
DESCRIBE(FeaturesConfig, DoubleGatherFeatureConfig, DailyRewardFeatureConfig, RaidsConfig, TimeRiftConfig);

BonusCreationData DoubleGatherFeatureConfig::GenerateBonusData(int producerEntityId,
                                                               Engine::DateTime utcNow) const {
  return {.BonusType = BonusType::GatherRewardMultiplier,
          .BonusFeatureType = BonusFeatureType::DoubleGather,
          .BonusValue = BonusConfig.BonusValue,
          .BonusTargetTime = utcNow + Engine::TimeSpan::FromMinutes(BonusConfig.BonusTime),
          .ProducerEntityId = producerEntityId,
          .BonusAdditionalData = BonusConfig.AdditionalData};
}

void DailyRewardFeatureConfig::UpdateDayIds() {
  const auto update = [](std::vector<DayRewardConfig>& days, char track) {
    for (size_t i = 0; i < days.size(); ++i) {
      days[i].Day = static_cast<int>(i);
      DayRewardConfig& day = days[i];
      const ItemAmountSerializable& unique = day.UniqueReward;
      if (day.UniqueRewardId.empty())
        day.UniqueRewardId = unique.ItemType == ItemType::Skin
                                 ? fmt::format("{}_u_skin_{}", track, unique.Amount)
                                 : fmt::format("{}_u_{}", track, i);
      if (day.CommonRewardId.empty()) day.CommonRewardId = fmt::format("{}_c_{}", track, i);
    }
  };
  update(Free, 'f');
  update(Paid, 'p');
}

ItemAmountSerializable TimeRiftConfig::GetPriceFor(TieredBonusType type, int tier) const {
  const auto prices = TieredBonusPriceConfigs.find(type);
  if (prices == TieredBonusPriceConfigs.end()) return {};
  const TieredBonusPriceConfig* const found = FindFirst(prices->second, &TieredBonusPriceConfig::Tier, tier);
  return found ? found->Price : ItemAmountSerializable{};
}

}  // namespace Varnholt::Common

#include "Configs/Bonuses/BonusCreationData.h"

#include "Configs/Bonuses/BonusConfig.h"

namespace Varnholt::Common {

BonusCreationData BonusCreationData::From(const BonusConfig& config, Common::BonusFeatureType feature,
                                          Engine::DateTime now) {
  const bool isEndless = config.BonusTime <= 0;
  return {.BonusType = config.BonusType,
          .BonusFeatureType = feature,
          .BonusValue = config.BonusValue,
          .BonusTargetTime =
              isEndless ? Engine::DateTime() : now + Engine::TimeSpan::FromMinutes(config.BonusTime),
          .BonusAdditionalData = config.AdditionalData};
}

}  // namespace Varnholt::Common

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Configs/Bonuses/BonusFeatureType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}

// What windows tell of bonuses.
namespace Varnholt::Common {

struct BonusConfig;
struct IBonusAdditionalData;

struct BonusInfoData {
  BonusFeatureType FeatureType = BonusFeatureType::None;
  Common::BonusType BonusType{};
  std::shared_ptr<const IBonusAdditionalData> BonusAdditionalData;
  float Value = 0;
  // UTC; unset without end.
  Engine::DateTime EndTime;
};

std::vector<BonusInfoData> GetAllBonusesFromEntity(Engine::World& world, Engine::Entity owner);

// `percentBonus` percent of the value, rounded up.
int CalculateBonusValue(int baseValue, int percentBonus);

// "+25%", "-10%", "+3"; nothing more and nothing less is a lone sign.
std::string BonusValue(float value, bool isPercentValue);
// The same for a bonus of the design data. A chance of 0.15 is "+15%", and what has no strength has no text.
std::string BonusValue(const BonusConfig& bonus);
// The description has the value's place as {0}.
std::string BonusDescriptionWithValue(std::string_view descriptionFormat, float value, bool isPercentValue);
// 15 for a chance of 0.15 and for 15 % more, rounded to tenths.
float BonusValueForUI(float value, bool isPercentValue, BonusType type);

}  // namespace Varnholt::Common

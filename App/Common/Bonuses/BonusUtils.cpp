/*
 * Collects an entity's bonuses for display and turns their values into numbers and texts. Values
 * come in two forms: a factor such as 1.25, shown as its distance from 1, and a chance such as
 * 0.25, shown as it is in percent.
 */
#include "App/Common/Bonuses/BonusUtils.h"

#include <cmath>

#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Identity.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusTraits.h"
#include "Engine/Ecs/World.h"
#include "Engine/Text/Format.h"

namespace Varnholt::Common {
namespace {

// In the default rounding mode halves go to the even neighbour: 0.25 becomes 2.5, then 2, and so
// 0.2.
float RoundToTenths(float value) {
  return std::nearbyint(value * 10) / 10;
}

// A factor of 1.25 gives 25 and one of 0.75 gives -25; other values are only rounded.
float ShownValue(float value, bool isPercentValue) {
  return RoundToTenths(isPercentValue ? (value - 1) * 100 : value);
}

bool ComesByChance(BonusType type) {
  return TraitsOf(type).Measure == BonusMeasure::Chance;
}

}  // namespace

std::vector<BonusInfoData> GetAllBonusesFromEntity(Engine::World& world, Engine::Entity owner) {
  std::vector<BonusInfoData> list;
  for (const Engine::Entity bonus : BonusesOf(world, owner)) {
    const C_BonusData& data = world.At<C_BonusData>(bonus);
    list.push_back({data.BonusFeatureType, data.BonusType,
                    world.At<C_BonusAdditionalData>(bonus).AdditionalData, data.Value,
                    world.At<C_TargetTime>(bonus).TargetTime});
  }
  return list;
}

// 15 percent of 10 is 1.5 and gives 2.
int CalculateBonusValue(int baseValue, int percentBonus) {
  return static_cast<int>(std::ceil(static_cast<float>(baseValue) * static_cast<float>(percentBonus) / 100));
}

std::string BonusValue(float value, bool isPercentValue) {
  return Engine::FormatValue(ShownValue(value, isPercentValue), "+#;-#") + (isPercentValue ? "%" : "");
}

// The 1 is added to a chance because the percent form takes it off again: 0.25 goes in as 1.25 and
// comes out as "+25%".
std::string BonusValue(const BonusConfig& bonus) {
  if (TraitsOf(bonus.BonusType).Measure == BonusMeasure::None) return "";
  return ComesByChance(bonus.BonusType) ? BonusValue(1 + bonus.BonusValue, true)
                                        : BonusValue(bonus.BonusValue, bonus.IsPercent);
}

std::string BonusDescriptionWithValue(std::string_view descriptionFormat, float value, bool isPercentValue) {
  const Engine::TextArgument argument = BonusValue(value, isPercentValue);
  return Engine::FormatText(descriptionFormat, {&argument, 1});
}

// For a chance isPercentValue is ignored, so 0.25 gives 25 either way.
float BonusValueForUI(float value, bool isPercentValue, BonusType type) {
  return ComesByChance(type) ? RoundToTenths(value * 100) : ShownValue(value, isPercentValue);
}

}  // namespace Varnholt::Common

#pragma once

#include <memory>

#include "Configs/Gears/EquipType.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Family;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

// What some kinds of bonuses need to know beyond their value.
struct IBonusAdditionalData {
  static const Engine::Family& Members();
  virtual ~IBonusAdditionalData() = default;
};

struct ResourceBonusAdditionalData final : IBonusAdditionalData {
  static const Engine::Record& Description();
  Common::ItemType ItemType{};
};

struct GearBonusAdditionalData final : IBonusAdditionalData {
  static const Engine::Record& Description();
  Common::EquipType EquipType = Common::EquipType::NeuralImplant;
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
};

struct BonusConfig {
  static const Engine::Record& Description();

  Common::BonusType BonusType{};
  // Minutes for features, seconds for a killed monster's bonus; negative: without end.
  float BonusTime = 0;
  // Percent bonuses are factors: 1.25 is 25 % more.
  float BonusValue = 0;
  bool IsPercent = false;
  std::shared_ptr<IBonusAdditionalData> AdditionalData;

  // Joins two bonuses to one. Only bonuses of a kind, for the same item or gear, can be joined.
  friend BonusConfig operator+(const BonusConfig& a, const BonusConfig& b);
};

}  // namespace Varnholt::Common

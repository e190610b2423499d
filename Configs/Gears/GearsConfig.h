#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Gears/EquipType.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct GearConfig {
  static const Engine::Record& Description();

  Common::GearType GearType{};
  std::string NameKey;
  std::string DescriptionKey;
  std::string EffectTitleKey;
  std::string ValueTemplateKey;
  Common::EquipType EquipType = Common::EquipType::NeuralImplant;
  // What the gear does while it is worn; None for nothing.
  Common::BonusType BonusType{};
  std::map<RarityType, float> RarityValues;

  // How much it does; 0 for nothing.
  float GetBonusValue(RarityType rarity) const;
};

struct GearsConfig {
  static const Engine::Record& Description();

  std::vector<GearConfig> Gears;
  // Hard currency for each rarity; gear beyond the list, or for 0, cannot be taken apart.
  std::vector<int> DismantleRewards;
  int GoldDepositIncreaseValueInPercent = 300;

  // Null when there is none.
  const GearConfig* GetGear(GearType type) const;
};

}  // namespace Varnholt::Common

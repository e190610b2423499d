#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct RarityWeight {
  static const Engine::Record& Description();

  RarityType Rarity = RarityType::Common;
  float Weight = 0;
};

// A chest of gear that the shop sells.
struct GearChestConfig {
  static const Engine::Record& Description();
  static ItemType UsualCurrency();

  std::string NameKey;
  std::string DropChanceDescriptionKey;
  int Id = 0;
  // Free every so many seconds; 0 for never.
  int64_t FreeTimerSeconds = 0;
  Common::RarityType RarityType = Common::RarityType::Common;
  // The key that opens the chest, or else so much of a currency does.
  ItemType KeyType{};
  int HardCurrencyPrice = 0;
  ItemType HardCurrencyType = UsualCurrency();
  // How likely each rarity is, compared with the others.
  std::vector<RarityWeight> RarityWeights;
};

struct GearChestsConfig {
  static const Engine::Record& Description();

  std::vector<GearChestConfig> Chests;

  // Null when there is none.
  const GearChestConfig* GetConfig(int id) const;
};

// The name of the chest's sprite: "GearChest_Rare", or "GearChest_Rare_Open".
std::string GetGearChestAssetKey(RarityType rarity, bool isOpen);

}  // namespace Varnholt::Common

#pragma once

#include <memory>

#include "Configs/Gears/GearType.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Family;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

DESCRIBED_ENUM(BonusType, None = 0, GatherRewardMultiplier = 1, SwordDamage = 2, MaxHP_Absolute = 3,
               ResourceGather = 4, MoveSpeed = 5, GatherSpeed = 6, AttackSpeed = 7, HPRegeneration = 8,
               DoubleGatherTime = 9, AdvertisingChestResourceGather = 10, BusyTime = 11,
               HeroDeadlyAttack = 12, DoubleGatherPunch = 13, InstantDepositRespawn = 14,
               MonsterRespawnTime = 15, MonsterAttackSpeed = 16, MonsterAttentionRange = 17,
               MonsterKillLootGather = 18, AxeGather = 19, PickaxeGather = 20, GatherDistance = 21,
               DepositRespawnTime = 22, MonsterKillGather = 23, MonsterKillGatherAdditional = 24,
               GoldDeposit = 25, HeroInstantGather = 26, HeroDoubleDamage = 27, EvasionChance = 28,
               AllDepositsMaxResourceAmount = 29);

// What granted a bonus. Together with the kind and the owner it tells which bonus is meant.
DESCRIBED_ENUM(BonusFeatureType, None = 0, DoubleGather = 1, Skin = 2, ObstacleInteraction = 3, Raid = 4,
               TimeRift = 5, Respawn = 6, Equipment = 7);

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
  Common::GearType GearType = Common::GearType::None;
  Common::RarityType RarityType = Common::RarityType::Common;
};

struct BonusConfig {
  static const Engine::Record& Description();

  Common::BonusType BonusType = Common::BonusType::None;
  // Minutes for features, seconds for a killed monster's bonus; negative: without end.
  float BonusTime = 0;
  // Percent bonuses are factors: 1.25 is 25 % more.
  float BonusValue = 0;
  bool IsPercent = false;
  std::shared_ptr<IBonusAdditionalData> AdditionalData;

  // Both in one. Only bonuses of a kind, for the same item or gear, can be joined.
  friend BonusConfig operator+(const BonusConfig& a, const BonusConfig& b);
};

}  // namespace Varnholt::Common

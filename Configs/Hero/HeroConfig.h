#pragma once

#include <vector>

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

struct HeroConfig {
  static const Engine::Record& Description();

  float HeroSpeed = 0.025f;
  // Degrees.
  float FieldOfViewAngle = 70;
  float GatherDistance = 2.8f;
  float AttackDistance = 2.8f;
  // In seconds, like all times here. Nothing depends on it.
  float StanceDuration = 3;
  float MaxHealth = 10;
  float HealthRecoveryDelayCooldown = 0;
  float HealthRecoveryTickCooldown = 0;
  // The share of the maximum that each tick restores.
  float HealthRecoverySpeedPercent = 0.1f;
  // A factor, like the bonuses that change it: with 1 every blow hits, with 1.1 one in ten misses.
  float EvasionInPersent = 1;
  ColliderConfig ColliderData;
  // The experience that each level takes.
  std::vector<int> ExperienceLevels;
};

struct RespawnConfig {
  static const Engine::Record& Description();

  ItemAmountSerializable RespawnPrice;
  // Monsters leave the hero alone for so long.
  int BusyTimeInSeconds = 4;
  BonusConfig RespawnBonus;
};

}  // namespace Varnholt::Common

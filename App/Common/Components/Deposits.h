#pragma once

#include "App/Common/Rules/PrioritizedKinds.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct ResourceDepositConfig;
struct ResourceDepositTypeConfig;

struct C_ResourceDepositTag {};
// On while the hero can see the deposit as something to work on.
struct C_AttackableTag {
  static constexpr auto Kind = Engine::Enableable;
};
// On a deposit that never grows back, until it has been used up.
struct C_ActiveObjectTag {};
struct C_NonRecoverableResourceDepositTag {};
struct C_OnDemandRestoreResourceDepositTag {};
struct C_GoldDepositTag {
  static constexpr auto Kind = Engine::Enableable;
};
// On when the deposit is asked to grow back.
struct C_DepositRestoreRequest {
  static constexpr auto Kind = Engine::Enableable;
};

struct C_ResourceDepositConfig {
  const ResourceDepositConfig* Config = nullptr;
};
struct C_ResourceDepositTypeConfig {
  const ResourceDepositTypeConfig* DepositTypeConfig = nullptr;
};
struct C_ResourceDepositTypeConfigStruct {
  static const Engine::Record& Description();
  float ColliderDataRadius = 0;
  float MaxHealth = 0;
  // Seconds.
  double RespawnTime = 0;
  int MaxAmount = 0;
};

struct C_ResourceDepositRemainingResourceAmount {
  static const Engine::Record& Description();
  int Amount = 0;
};
// Damage that has not yet made up a whole piece.
struct C_ResourceDepositPartialDamage {
  static const Engine::Record& Description();
  float PartialDamage = 0;
};
// On while the deposit waits to grow back. UTC.
struct C_ResourceDepositLastInteractionTime {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime LastTime;
};
// How many bonuses raise the amount.
struct C_ResourceAmountBonusCount {
  static const Engine::Record& Description();
  int Count = 0;
  bool IsHaveBonus() const { return Count > 0; }
};
// What happens to the deposit each time that it has grown back.
struct C_DepositPostProcessors {
  PrioritizedListOfDepositRestorePostProcessorTypes PostProcessors;
  // How often the deposit turns to gold, and how many percent more it then holds.
  int GoldPercent = 0;
  int GoldIncreaseInPercent = 0;
};

}  // namespace Varnholt::Common

#pragma once

#include <vector>

#include "Engine/Ecs/ComponentKind.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// A number that bonuses, tools and gold deposits may change. Rules read Value; code that changes the rest
// sets IsNeedRecalculate and switches on the entity's C_CalculatableValueDirtyTag.
template <class V>
struct CalculatedValue {
  static const Engine::Record& Description();
  using ValueType = V;

  V Base{};
  std::vector<V> BaseModifier;
  // Percentages: 25 means a quarter more. They add up and never compound.
  std::vector<V> PercentModifier;
  bool IsNeedRecalculate = true;
  V Value{};

  void SetValue(V value) { Value = value; }
};

template <>
const Engine::Record& CalculatedValue<int>::Description();
template <>
const Engine::Record& CalculatedValue<float>::Description();

struct C_CalculatableValueDirtyTag {
  static constexpr auto Kind = Engine::Enableable;
};

struct C_MaxHP : CalculatedValue<int> {};
struct C_ToolDamage : CalculatedValue<int> {};
struct C_RewardAmount : CalculatedValue<int> {};
struct C_MaxResourceAmount : CalculatedValue<int> {
  int PreviousValue = 0;
  bool UpdatedInCurrentCycle = false;

  // When a deposit's size changes, what is left in it changes with it: PreviousValue tells from what. A first
  // value is no change.
  void SetValue(int value) {
    PreviousValue = Value == 0 ? value : Value;
    Value = value;
    UpdatedInCurrentCycle = true;
  }
};
struct C_MoveSpeed : CalculatedValue<float> {};
struct C_MoveAnimationSpeed : CalculatedValue<float> {};
struct C_InteractionSpeed : CalculatedValue<float> {};
struct C_LootMultiplier : CalculatedValue<float> {};
struct C_Duration : CalculatedValue<float> {};
struct C_GatherDistance : CalculatedValue<float> {};
struct C_AttackDistance : CalculatedValue<float> {};
struct C_AttentionRange : CalculatedValue<float> {};
struct C_RespawnTime : CalculatedValue<float> {};
struct C_EvasionChance : CalculatedValue<float> {};

}  // namespace Varnholt::Common

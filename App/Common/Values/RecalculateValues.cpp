#include "App/Common/Values/RecalculateValues.h"

#include <cmath>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
namespace {

// 32-bit numbers that wrap around instead of overflowing.
int Add(int a, int b) {
  return static_cast<int>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}
float Add(float a, float b) {
  return a + b;
}

int Share(int value, int percent) {
  const auto product = static_cast<int>(static_cast<uint32_t>(value) * static_cast<uint32_t>(percent));
  return static_cast<int>(std::ceil(static_cast<float>(product) / 100.0f));
}
float Share(float value, float percent) {
  return value * percent / 100.0f;
}

template <class V>
V Calculate(V value, const std::vector<V>& modifiers, const std::vector<V>& percents) {
  for (const V modifier : modifiers) value = Add(value, modifier);
  V sum = value;
  for (const V percent : percents) sum = Add(sum, Share(value, percent));
  return sum;
}

template <class T>
bool NeedsRecalculation(Engine::World& world, Engine::Entity entity) {
  const T* const value = world.Get<T>(entity);
  return value && value->IsNeedRecalculate;
}

// Returns the difference to the old value.
template <class T>
typename T::ValueType Recalculate(Engine::World& world, Engine::Entity entity, ChangesManager* changes) {
  if (!NeedsRecalculation<T>(world, entity)) return {};
  T& component = world.At<T>(entity);
  const typename T::ValueType before = component.Value;
  component.SetValue(Calculate(component.Base, component.BaseModifier, component.PercentModifier));
  component.IsNeedRecalculate = false;
  if (changes) changes->AppendChanges<T>(entity);
  return component.Value - before;
}

template <class... T>
struct ValueTypes {
  static void Recalculate(Engine::World& world, Engine::Entity entity, ChangesManager* changes) {
    (Common::Recalculate<T>(world, entity, changes), ...);
  }
  static bool NeedRecalculation(Engine::World& world, Engine::Entity entity) {
    return (NeedsRecalculation<T>(world, entity) || ...);
  }
};
using AllButMaxHP =
    ValueTypes<C_ToolDamage, C_MaxResourceAmount, C_RewardAmount, C_MoveSpeed, C_MoveAnimationSpeed,
               C_InteractionSpeed, C_LootMultiplier, C_Duration, C_GatherDistance, C_AttackDistance,
               C_AttentionRange, C_RespawnTime, C_EvasionChance>;

void FollowMaximum(C_HealthPoints& health, int difference, int maximum) {
  health.HealthPoints =
      std::min(health.HealthPoints + static_cast<float>(difference), static_cast<float>(maximum));
  // A smaller maximum never kills.
  if (difference < 0) health.HealthPoints = std::max(health.HealthPoints, 1.0f);
}

}  // namespace

int CalculateValue(int base, const std::vector<int>& modifiers, const std::vector<int>& percents) {
  return Calculate(base, modifiers, percents);
}
float CalculateValue(float base, const std::vector<float>& modifiers, const std::vector<float>& percents) {
  return Calculate(base, modifiers, percents);
}

void RecalculateValues(Engine::World& world, Engine::Entity entity, ChangesManager* changes,
                       HealthFollows follows) {
  C_HealthPoints* const health = world.Get<C_HealthPoints>(entity);
  if (follows == HealthFollows::No) {
    Recalculate<C_MaxHP>(world, entity, changes);
  } else if (health && NeedsRecalculation<C_MaxHP>(world, entity)) {
    const int difference = Recalculate<C_MaxHP>(world, entity, changes);
    FollowMaximum(*health, difference, world.At<C_MaxHP>(entity).Value);
  }
  AllButMaxHP::Recalculate(world, entity, changes);
}

void S_RecalculateBonusedValueComponentsSystem::OnStartRunning() {
  _changes = ServicesOf(GetWorld()).Get<ChangesManager>();
}

void S_RecalculateBonusedValueComponentsSystem::OnUpdate() {
  for (auto [entity] : GetWorld().Query<>().With<C_CalculatableValueDirtyTag>()) {
    RecalculateValues(GetWorld(), entity, _changes, HealthFollows::Yes);
  }
}

void S_MaxResourceAmountCalculatedCleanup::OnUpdate() {
  for (auto [entity, amount] : GetWorld().Query<C_MaxResourceAmount>().With<C_CalculatableValueDirtyTag>()) {
    amount.UpdatedInCurrentCycle = false;
  }
}

void S_RecalculateDirtyEntitiesCleanup::OnUpdate() {
  for (auto [entity] : GetWorld().Query<>().With<C_CalculatableValueDirtyTag>()) {
    // A unit without health never computes its maximum, so it need not wait for that.
    const bool waits =
        AllButMaxHP::NeedRecalculation(GetWorld(), entity) ||
        (GetWorld().Has<C_HealthPoints>(entity) && NeedsRecalculation<C_MaxHP>(GetWorld(), entity));
    if (!waits) GetWorld().Enable<C_CalculatableValueDirtyTag>(entity, false);
  }
}

}  // namespace Varnholt::Common

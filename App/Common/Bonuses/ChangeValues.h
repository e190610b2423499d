#pragma once

#include <algorithm>
#include <cmath>

#include "App/Common/Bonuses/BonusTargets.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Values.h"
#include "Configs/Bonuses/BonusTraits.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

// The bonuses that put a modifier into a value, and take it out again.
namespace Varnholt::Common {

// Whether the bonus adds its value. All others change by a percentage.
inline bool IsFlat(const BonusChange& bonus) {
  return TraitsOf(bonus.BonusType).Measure == BonusMeasure::Amount;
}

// Ending a bonus finds its modifier again by its value, so it must come out the same.
template <class T>
typename T::ValueType ModifierOf(const BonusChange& bonus) {
  const float modifier = IsFlat(bonus) ? bonus.Value : (bonus.Value - 1) * 100;
  if constexpr (std::same_as<typename T::ValueType, int>) {
    return static_cast<int>(std::nearbyint(modifier));
  } else {
    return modifier;
  }
}

template <class T>
bool ChangeModifiers(T& value, const BonusChange& bonus) {
  auto& modifiers = IsFlat(bonus) ? value.BaseModifier : value.PercentModifier;
  const auto modifier = ModifierOf<T>(bonus);
  if (bonus.IsAdded) {
    modifiers.push_back(modifier);
    return true;
  }
  const auto found = std::find(modifiers.begin(), modifiers.end(), modifier);
  if (found == modifiers.end()) return false;
  modifiers.erase(found);
  return true;
}

template <class T>
void ChangeValue(const BonusChange& bonus, Engine::Entity target) {
  T* const value = bonus.World.Get<T>(target);
  if (!value || !ChangeModifiers(*value, bonus)) {
    EngineLoggerUtils::Error("ChangeValue", "{} has no {} for a bonus {} of {}", bonus.World.NameOf(target),
                             Engine::ShortTypeName(typeid(T)), Engine::EnumName(bonus.BonusType),
                             bonus.Value);
    return;
  }
  value->IsNeedRecalculate = true;
  bonus.World.Enable<C_CalculatableValueDirtyTag>(target);
  // Tells what is gathered in the colour of a bonus.
  if constexpr (std::same_as<T, C_MaxResourceAmount>) {
    if (auto* const count = bonus.World.Get<C_ResourceAmountBonusCount>(target)) {
      count->Count += bonus.IsAdded ? 1 : -1;
    }
  }
}

template <BonusTargets::Entities (*Targets)(const BonusChange&), class... Values>
void ChangeValues(const BonusChange& bonus) {
  for (const Engine::Entity target : Targets(bonus)) (ChangeValue<Values>(bonus, target), ...);
}

}  // namespace Varnholt::Common

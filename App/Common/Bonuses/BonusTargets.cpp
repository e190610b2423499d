/*
 * Finds the entities whose values a bonus changes. Each function has the same signature, so that
 * the table of kinds can name it as a template argument. Apart from the owner's own functions,
 * they search the whole world and do not look at who owns the bonus. The results are finished
 * lists, so values are changed only after the query is done.
 */
#include "App/Common/Bonuses/BonusTargets.h"

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common::BonusTargets {
namespace {

// An entity must have all the given components to be listed.
template <class... Tags>
Entities With(const BonusChange& bonus) {
  Entities entities;
  for (auto [entity] : bonus.World.Query<>().With<Tags...>()) entities.push_back(entity);
  return entities;
}

template <class Fits>
Entities Tools(const BonusChange& bonus, Fits fits) {
  Entities tools;
  for (auto [tool, type] : bonus.World.Query<const C_ToolType>().With<C_ToolTag>()) {
    if (fits(type.ToolType)) tools.push_back(tool);
  }
  return tools;
}

// The test sees the deposit's type config, so it depends on the design data and not on the
// deposit's present state.
template <class Fits>
Entities DepositsWhere(const BonusChange& bonus, Fits fits) {
  Entities deposits;
  for (auto [deposit, type] :
       bonus.World.Query<const C_ResourceDepositTypeConfig>().With<C_ResourceDepositTag>()) {
    if (fits(*type.DepositTypeConfig)) deposits.push_back(deposit);
  }
  return deposits;
}

// Decided by the item that the deposit gives: items on the exceptions list are not multiplied by
// bonuses that use this test.
bool IsOrdinary(const ResourceDepositTypeConfig& deposit) {
  return !StaticCaches::IsItem(StaticCaches::DoubleGatherExceptionsItems, deposit.ResourceType);
}

Entities DepositsOfTool(const BonusChange& bonus, ToolType tool) {
  return DepositsWhere(bonus, [tool](const ResourceDepositTypeConfig& deposit) {
    return deposit.ToolType == tool && IsOrdinary(deposit);
  });
}

}  // namespace

Entities Owner(const BonusChange& bonus) {
  return {bonus.Owner};
}
// An owner without C_EvasionChance gives an empty list, so the bonus changes nothing instead of
// failing on the missing value.
Entities OwnerWhoEvades(const BonusChange& bonus) {
  return bonus.World.Has<C_EvasionChance>(bonus.Owner) ? Entities{bonus.Owner} : Entities{};
}
Entities Sword(const BonusChange& bonus) {
  return Tools(bonus, [](ToolType tool) { return tool == ToolType::Sword; });
}
Entities GatherTools(const BonusChange& bonus) {
  return Tools(bonus, [](ToolType tool) { return tool == ToolType::Axe || tool == ToolType::Pickaxe; });
}

Entities Monsters(const BonusChange& bonus) {
  return With<C_MonsterTag>(bonus);
}
// The list holds the one entity that carries the feature, not the owner of the bonus.
Entities DoubleGatherFeature(const BonusChange& bonus) {
  return {bonus.World.SingleEntity<C_DoubleGatherFeature>()};
}

Entities Deposits(const BonusChange& bonus) {
  return With<C_ResourceDepositTag>(bonus);
}
// Deposits without a respawn time are left out, as they have no such value to change.
Entities DepositsThatRespawn(const BonusChange& bonus) {
  return With<C_ResourceDepositTag, C_RespawnTime>(bonus);
}
// The item comes from the additional data. Without it the error is logged and no deposit changes.
// Exceptions are not filtered out here, because the bonus names its item outright.
Entities DepositsOfItem(const BonusChange& bonus) {
  const auto* const data = dynamic_cast<const ResourceBonusAdditionalData*>(bonus.AdditionalData);
  if (!data) {
    EngineLoggerUtils::Error("BonusTargets", "A bonus {} must name its item",
                             Engine::EnumName(bonus.BonusType));
    return {};
  }
  return DepositsWhere(bonus, [data](const ResourceDepositTypeConfig& deposit) {
    return deposit.ResourceType == data->ItemType;
  });
}
Entities OrdinaryDeposits(const BonusChange& bonus) {
  return DepositsWhere(bonus, IsOrdinary);
}
Entities AxeDeposits(const BonusChange& bonus) {
  return DepositsOfTool(bonus, ToolType::Axe);
}
Entities PickaxeDeposits(const BonusChange& bonus) {
  return DepositsOfTool(bonus, ToolType::Pickaxe);
}

}  // namespace Varnholt::Common::BonusTargets

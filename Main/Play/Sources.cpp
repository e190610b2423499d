#include "Main/Play/Sources.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/ReachableLand.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

bool Gives(Engine::World& world, Entity deposit, const std::vector<ItemType>& types) {
  const ItemType type = world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig->ResourceType;
  return std::ranges::find(types, type) != types.end();
}

bool IsTooHard(Engine::World& world, Entity deposit) {
  const ResourceDepositTypeConfig& type = *world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig;
  return GetHeroInventory(world).GetLastObtainedItemTier(ToItemType(type.ToolType)) < type.MinToolLevel;
}

Entity FindDeposit(Engine::World& world, const std::vector<ItemType>& types) {
  const glm::vec2 hero = PlaceOf(world, world.SingleEntity<C_HeroTag>());
  const ReachableLand land(world);
  constexpr float UsedUp = 1000;
  Entity best;
  float shortest = std::numeric_limits<float>::max();
  for (auto [deposit, health, parent] :
       world.Query<const C_HealthPoints, const C_ParentHex>().With<C_ResourceDepositTag>()) {
    const float distance =
        glm::distance(hero, PlaceOf(world, deposit)) + (health.HealthPoints > 0 ? 0 : UsedUp);
    const bool isGone = health.HealthPoints <= 0 && world.Has<C_NonRecoverableResourceDepositTag>(deposit);
    // The deposit comes with a machine that is not paid yet.
    const bool isToCome = world.Has<C_LockableShowState_Hidden>(deposit) &&
                          world.Has<C_OnDemandRestoreResourceDepositTag>(deposit);
    if (distance >= shortest || isGone || isToCome || !land.Has(parent.Entity) ||
        !Gives(world, deposit, types) || IsTooHard(world, deposit))
      continue;
    best = deposit;
    shortest = distance;
  }
  return best;
}

Entity FindPrey(Engine::World& world, ItemType type) {
  const auto isWanted = [&](const ItemAmountSerializable& loot) { return loot.ItemType == type; };
  const glm::vec2 hero = PlaceOf(world, world.SingleEntity<C_HeroTag>());
  constexpr float Beaten = 1000;
  Entity best;
  float shortest = std::numeric_limits<float>::max();
  for (auto [monster, holder, kind] : world.Query<const C_MonsterConfig, const C_MonsterTypeConfig>()
                                          .With<C_MonsterTag, C_LockableShowState_Shown>()) {
    const bool isAlive = world.IsEnabled<C_IsAlive>(monster);
    const float distance = glm::distance(hero, PlaceOf(world, monster)) + (isAlive ? 0 : Beaten);
    const bool isGone = !isAlive && holder.Config->HasOnlyOneLife;
    const bool leavesIt = std::ranges::any_of(kind.TypeConfig->Loot, isWanted) ||
                          std::ranges::any_of(kind.TypeConfig->AlternativeLoot, isWanted);
    if (distance >= shortest || isGone || !leavesIt) continue;
    best = monster;
    shortest = distance;
  }
  return best;
}

Entity FindConverter(Engine::World& world, ItemType product) {
  const ReachableLand land(world);
  for (auto [converter, contract] :
       world.Query<const C_CurrentContract>().With<C_ConverterTag, C_LockableShowState_Shown>()) {
    if (contract.Config->Reward.ItemType == product && land.Has(PlaceOf(world, converter))) return converter;
  }
  // What can be gathered is not worth a trade.
  if (FindDeposit(world, {product})) return {};
  for (auto [trader, contract, provider] :
       world.Query<const C_CurrentContract, const C_ContractProvider>().With<C_LockableShowState_Shown>()) {
    const bool isOver =
        provider.ContractKind == ContractKind::OneTime && world.IsEnabled<C_WasCompletedContracts>(trader);
    if (!isOver && contract.Config->Reward.ItemType == product && land.Has(PlaceOf(world, trader)))
      return trader;
  }
  return {};
}

int CountExpected(Engine::World& world, Entity converter) {
  const ContractConfig& contract = *world.At<C_CurrentContract>(converter).Config;
  const int waiting = CountAffordableContracts(contract, *world.At<C_Inventory>(converter).Inventory);
  return (waiting + world.IsEnabled<C_ContractProcess>(converter)) * contract.Reward.Amount;
}

}  // namespace Varnholt

/*
 * Gives the hero the loot of a dead monster and collects what the player should be shown. Each
 * entry of the chosen list is scaled, compared with what the hero owns and then booked at once.
 */
#include "App/Server/Units/MonsterLoot.h"

#include <cmath>

#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

std::vector<ItemAmount> GiveLoot(Engine::World& world, Engine::Entity monster, bool hasBeenKilledOnce) {
  const MonsterTypeConfig& type = *world.At<C_MonsterTypeConfig>(monster).TypeConfig;
  // A monster without alternative loot drops its normal loot again.
  const bool isOther = hasBeenKilledOnce && !type.AlternativeLoot.empty();
  const float multiplier = world.At<C_LootMultiplier>(monster).Value;
  auto& transactions = ServicesOf(world).Need<ServerTransactionManager>();
  std::vector<ItemAmount> all;
  for (const ItemAmountSerializable& entry : isOther ? type.AlternativeLoot : type.Loot) {
    ItemAmount loot = ToRewardItem(entry);
    // Rounded up: 3 pieces with a multiplier of 1.5 give 4.5, so 5. Items without a count and the
    // listed exceptions keep their amount.
    if (HasCount(loot.ItemType) &&
        !StaticCaches::IsItem(StaticCaches::DoubleGatherExceptionsItems, loot.ItemType))
      loot.Amount = static_cast<int>(std::ceil(multiplier * static_cast<float>(loot.Amount)));
    // Must be worked out before the gain below, after which the hero would already own the item.
    const ItemAmount seen = ExchangeOwnedSkin(world, loot);
    if (!HasAlready(world, seen)) all.push_back(seen);
    transactions.ApplyTransactionImmediate(Transaction::Gain(loot));
  }
  return all;
}

}  // namespace Varnholt::Server

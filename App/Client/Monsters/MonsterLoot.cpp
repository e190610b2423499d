#include "App/Client/Monsters/MonsterLoot.h"

#include <cmath>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

void FlyToHero(Engine::World& world, Engine::Entity monster, const ItemAmount& loot) {
  const C_MonsterViewController* const from = world.Get<C_MonsterViewController>(monster);
  const C_HeroView* const hero = world.TrySingle<C_HeroView>();
  if (!from || !hero) return;
  ServicesOf(world).Need<ResourceAnimationManager>().PlayResourceAnimation(
      ResourceAnimationType::MineDeposit, from->ViewController->View().ResourceAnimationPosition(),
      hero->View->ResourceAnimationTarget(), loot);
}

}  // namespace

void DropLoot(Engine::World& world, Engine::Entity monster, bool hasBeenKilledOnce) {
  const MonsterTypeConfig& type = *world.At<C_MonsterTypeConfig>(monster).TypeConfig;
  const bool isOther = hasBeenKilledOnce && !type.AlternativeLoot.empty();
  const float multiplier = world.At<C_LootMultiplier>(monster).Value;
  for (const ItemAmountSerializable& entry : isOther ? type.AlternativeLoot : type.Loot) {
    ItemAmount loot = ToRewardItem(entry);
    if (HasCount(loot.ItemType) &&
        !StaticCaches::IsItem(StaticCaches::DoubleGatherExceptionsItems, loot.ItemType))
      loot.Amount = static_cast<int>(std::ceil(multiplier * static_cast<float>(loot.Amount)));
    SendToOtherSide(world, TransactionRequestNetworkMessage{loot, EntityRegistry::GodEntityId,
                                                            EntityRegistry::HeroEntityId});
    FlyToHero(world, monster, loot);
  }
}

}  // namespace Varnholt::Client

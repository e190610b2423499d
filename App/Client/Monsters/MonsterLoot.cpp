#include "App/Client/Monsters/MonsterLoot.h"

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"

namespace Varnholt::Client {

using namespace Common;

void DropLoot(Engine::World& world, Engine::Entity monster, const std::vector<ItemAmount>& loot) {
  const C_MonsterViewController* const from = world.Get<C_MonsterViewController>(monster);
  const C_HeroView* const hero = world.TrySingle<C_HeroView>();
  if (!from || !hero) return;
  for (const ItemAmount& item : loot) {
    ServicesOf(world).Need<ResourceAnimationManager>().PlayResourceAnimation(
        ResourceAnimationType::MineDeposit, from->ViewController->View().ResourceAnimationPosition(),
        hero->View->ResourceAnimationTarget(), item);
  }
}

}  // namespace Varnholt::Client

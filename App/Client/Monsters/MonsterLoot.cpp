#include "App/Client/Monsters/MonsterLoot.h"

#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/ResourceAnimations/GiftPopups.h"

namespace Varnholt::Client {

void DropLoot(Engine::World& world, Engine::Entity monster, const std::vector<Common::ItemAmount>& loot) {
  if (const C_MonsterViewController* const from = world.Get<C_MonsterViewController>(monster))
    ShowFind(world, from->ViewController->View().ResourceAnimationPosition(), loot);
}

}  // namespace Varnholt::Client

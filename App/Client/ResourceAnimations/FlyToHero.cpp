#include "App/Client/ResourceAnimations/FlyToHero.h"

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

void FlyToHero(Engine::World& world, Common::ResourceAnimationType type, Engine::SceneObject& from,
               const Common::ItemAmount& resource) {
  const C_HeroView* const hero = world.TrySingle<C_HeroView>();
  if (!hero) return;
  Common::ServicesOf(world).Need<ResourceAnimationManager>().PlayResourceAnimation(
      type, from, hero->View->ResourceAnimationTarget(), resource);
}

}  // namespace Varnholt::Client

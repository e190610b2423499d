#include "App/Client/Hero/HeroColliders.h"

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "Configs/Hero/HeroConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Client {

using namespace Common;

void UpdateHeroColliders(Engine::World& world, Engine::Entity hero) {
  const ColliderConfig& body = world.At<C_HeroConfig>(hero).HeroConfig->ColliderData;
  const C_Transform& transform = world.At<C_Transform>(hero);
  for (CS_Collider& collider : world.At<CS_Collider>(hero))
    collider.Collider = GetColliderData(body, transform);
}

bool IsHeroOn(Engine::World& world, Engine::Entity object) {
  const ColliderData& body = world.At<CS_Collider>(world.SingleEntity<C_HeroTag>()).at(0).Collider;
  return AreCollidersOverlaps(body, world.At<CS_Collider>(object));
}

}  // namespace Varnholt::Client

#pragma once

#include <glm/vec3.hpp>

#include "Engine/Core/Ref.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class SceneObject;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct ProjectileConfig;
}

// What ranged monsters throw. It flies straight and level, until it meets something or has gone far enough.
namespace Varnholt::Client {

class ProjectileView;

struct C_ProjectileTag {};
struct C_ProjectileData {
  const Common::ProjectileConfig* Config = nullptr;
  // The monster that threw the projectile. It may be gone before the projectile lands.
  int SourceEntityId = 0;
  float Damage = 0;
  glm::vec3 StartPosition{0};
};
struct C_ProjectileView {
  static constexpr auto Kind = Engine::Cleanup;
  Engine::Ref<ProjectileView> View;
};

// The projectile flies to where the hand points.
void LaunchProjectile(Engine::World& world, Engine::Entity monster, const Engine::SceneObject& hand);

// Comes before the systems of views.
void AddProjectiles(Engine::World& world);

}  // namespace Varnholt::Client

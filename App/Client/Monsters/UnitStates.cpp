#include "App/Client/Monsters/UnitStates.h"

#include <algorithm>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

bool IsAfterHero(UnitState state) {
  switch (state) {
    case UnitState::Idle:
    case UnitState::Returning:
    case UnitState::Dead:
    case UnitState::Bodiless:
    case UnitState::Lost: return false;
    default: return true;
  }
}

bool IsHeroHunted(Engine::World& world) {
  return !FindHunters(world).empty();
}

bool IsHeroStriking(Engine::World& world) {
  const auto& targets = world.At<CS_HeroAttackableEntities>(world.SingleEntity<C_HeroTag>());
  return std::any_of(targets.begin(), targets.end(), [&world](const CS_HeroAttackableEntities& target) {
    return world.Has<C_MonsterTag>(target.E_attackable);
  });
}

bool IsHeroFighting(Engine::World& world) {
  return IsHeroHunted(world) || IsHeroStriking(world);
}

std::vector<glm::vec3> FindHunters(Engine::World& world) {
  std::vector<glm::vec3> places;
  for (auto [monster, place, state] :
       world.Query<const C_Transform, const C_UnitState>().With<C_MonsterTag, C_IsAlive>()) {
    if (IsAfterHero(state.State)) places.push_back(place.Position);
  }
  return places;
}

void SetUnitState(Engine::World& world, Engine::Entity monster, UnitState state) {
  world.At<C_UnitState>(monster) = {state, ProcessState::JustStarted};
  SendToOtherSide(
      world, UnitStateNetworkMessage{.EntityId = world.At<C_EntityId>(monster).EntityId, .State = state});
}

void ChangeUnitState(Engine::World& world, Engine::Entity monster, UnitState state) {
  if (world.At<C_UnitState>(monster).State != state) SetUnitState(world, monster, state);
}

void PutHome(Engine::World& world, Engine::Entity monster) {
  const C_Transform home = world.At<C_MonsterConfig>(monster).Config->Transform();
  world.At<C_Transform>(monster).Position = home.Position;
  world.At<C_Transform>(monster).Rotation = home.Rotation;
  for (CS_Collider& body : world.At<CS_Collider>(monster)) body.Collider.Transform.Position = home.Position;
  world.Enable<C_TargetPosition>(monster, false);
  SetUnitState(world, monster, UnitState::Bodiless);
}

}  // namespace Varnholt::Client

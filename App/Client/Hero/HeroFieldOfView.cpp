#include <glm/geometric.hpp>

#include "App/Client/Hero/FieldOfView.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hexes/HexPlacement.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Scenarios/ScreenPhases.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Hero/HeroConfig.h"
#include "Engine/Scene/Transform.h"

// The player never chooses a tool or a target: the hero works on what is in front of him.
namespace Varnholt::Client {

using namespace Common;

namespace {

using Engine::Entity;

bool IsFree(Engine::World& world, Entity hero) {
  return !world.IsEnabled<C_Respawn>(hero) &&
         !ServicesOf(world).Need<PauseStatusManager>().GetPauseStatus().GamePause;
}

// The monsters that can be struck.
auto Monsters(Engine::World& world) {
  return world.Query<const C_UnitState>()
      .With<C_MonsterTag, CS_Collider, C_IsAlive, C_LockableShowState_Shown>()
      .None<C_PeacefulStateTag>();
}

// What the hero could strike where he stands and looks.
class S_HeroFOV final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    world.At<CS_HeroAttackableEntities>(hero).clear();
    if (!IsFree(world, hero)) return;
    // During a scene the hero only defends himself, or he would fell a tree in the middle of a word.
    const bool isInScene = IsPlayerWatching();
    if (!isInScene) LookAtDeposits(hero);
    if (IsFightPaused(world)) return;
    const float distance = world.At<C_AttackDistance>(hero).Value;
    for (auto [monster, state] : Monsters(world)) {
      if (!isInScene || IsAfterHero(state.State)) LookAt(hero, monster, distance);
    }
  }

  void LookAtDeposits(Entity hero) {
    Engine::World& world = GetWorld();
    const float distance = world.At<C_GatherDistance>(hero).Value;
    for (const Entity hex : GetHexesForCurrentHeroPositionForFOV(world, world.Single<C_HexesCache>(),
                                                                 world.At<C_Transform>(hero))) {
      const auto* const children = world.Get<CS_HexChildrenGO>(hex);
      if (!children) continue;
      for (const CS_HexChildrenGO& child : *children) {
        if (IsDepositToStrike(child.GOEntity)) LookAt(hero, child.GOEntity, distance);
      }
    }
  }

  void LookAt(Entity hero, Entity target, float distance) {
    Engine::World& world = GetWorld();
    const float angle = world.At<C_HeroConfig>(hero).HeroConfig->FieldOfViewAngle;
    for (const CS_Collider& body : world.At<CS_Collider>(target)) {
      const ColliderData& circle = body.Collider;
      if (DoesCircleOverlapSector(circle.Transform.Position, circle.WidthOrRadius,
                                  world.At<C_Transform>(hero), angle, distance))
        world.At<CS_HeroAttackableEntities>(hero).push_back({target});
    }
  }

  bool IsDepositToStrike(Entity object) const {
    Engine::World& world = GetWorld();
    return world.Has<C_ResourceDepositTag>(object) && world.IsEnabled<C_AttackableTag>(object) &&
           world.IsEnabled<CS_Collider>(object) && world.At<C_HealthPoints>(object).HealthPoints > 0;
  }
};

// The hero looks where he was steered last. But while the stick rests he turns to a monster that attacks him
// from behind, or it would beat him down without a blow in return.
class S_HeroFacesAttacker final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    if (world.IsEnabled<C_IsMovingTag>(hero) || !IsFree(world, hero) || IsHeroStriking(world)) return;
    C_Transform& place = world.At<C_Transform>(hero);
    std::vector<Entity> attackers;
    for (auto [monster, state] : Monsters(world)) {
      if (IsAfterHero(state.State) && IsInReach(hero, monster)) attackers.push_back(monster);
    }
    const Entity nearest = GetNearestActiveEntity(world, place.Position, attackers);
    if (!nearest) return;
    glm::vec3 way = world.At<C_Transform>(nearest).Position - place.Position;
    way.y = 0;
    place.Rotation = Engine::LookRotation(way).value_or(place.Rotation);
  }

  bool IsInReach(Entity hero, Entity monster) const {
    Engine::World& world = GetWorld();
    const glm::vec3 place = world.At<C_Transform>(hero).Position;
    const float distance = world.At<C_AttackDistance>(hero).Value;
    const auto& bodies = world.At<CS_Collider>(monster);
    return std::any_of(bodies.begin(), bodies.end(), [&](const CS_Collider& body) {
      return glm::distance(body.Collider.Transform.Position, place) <= distance + body.Collider.WidthOrRadius;
    });
  }
};

ToolType ToolFor(Engine::World& world, Entity target) {
  if (world.Has<C_ResourceDepositTag>(target))
    return world.At<C_ResourceDepositTypeConfig>(target).DepositTypeConfig->ToolType;
  return ToolType::Sword;
}

// Puts the right tool for the nearest target into the hero's hand.
class S_HeroToolInteractionDetector final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    std::vector<Entity> targets;
    for (const CS_HeroAttackableEntities& target : world.At<CS_HeroAttackableEntities>(hero))
      targets.push_back(target.E_attackable);
    const Entity nearest = GetNearestActiveEntity(world, world.At<C_Transform>(hero).Position, targets);
    if (!nearest) return;
    const ToolType wanted = ToolFor(world, nearest);
    C_HeroActiveTool& active = world.At<C_HeroActiveTool>(hero);
    if (world.At<C_ToolType>(active.E_activeTool).ToolType == wanted) return;
    for (auto [tool, type] : world.Query<const C_ToolType>().With<C_ToolTag>()) {
      if (type.ToolType != wanted) continue;
      active.E_activeTool = tool;
      active.ToolChangedFlag = true;
      ServicesOf(world).Need<ChangesManager>().AppendChanges<C_HeroActiveTool>(hero);
      return;
    }
  }
};

class S_HeroActiveToolAttackableCalculator final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const ToolType tool = world.At<C_ToolType>(world.At<C_HeroActiveTool>(hero).E_activeTool).ToolType;
    int count = 0;
    for (const CS_HeroAttackableEntities& target : world.At<CS_HeroAttackableEntities>(hero))
      count += ToolFor(world, target.E_attackable) == tool;
    world.At<C_AttackableEntitiesCountInFOVOfActiveTool>(hero).Count = count;
  }
};

}  // namespace

void AddHeroFieldOfView(Engine::World& world) {
  AddSystems<PreLogicGroup, S_HeroFOV, S_HeroFacesAttacker, S_HeroToolInteractionDetector>(world);
  AddSystems<CoreLogicGroup, S_HeroActiveToolAttackableCalculator>(world);
}

}  // namespace Varnholt::Client

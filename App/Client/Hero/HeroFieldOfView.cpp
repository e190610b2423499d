#include "App/Client/Hero/FieldOfView.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hexes/HexPlacement.h"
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

// The player never chooses a tool or a target: the hero works on what is in front of him.
namespace Varnholt::Client {

using namespace Common;

namespace {

using Engine::Entity;

// What the hero could strike where he stands and looks.
class S_HeroFOV final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    auto& attackables = world.At<CS_HeroAttackableEntities>(hero);
    attackables.clear();
    // In a scene he would fell a tree in the middle of a word.
    if (world.IsEnabled<C_Respawn>(hero) || IsPlayerWatching() ||
        ServicesOf(world).Need<PauseStatusManager>()->GetPauseStatus().GamePause)
      return;

    const C_Transform eye = world.At<C_Transform>(hero);
    const float angle = world.At<C_HeroConfig>(hero).HeroConfig->FieldOfViewAngle;
    const auto look = [&](Entity target, float distance) {
      for (const CS_Collider& body : world.At<CS_Collider>(target)) {
        const ColliderData& circle = body.Collider;
        if (DoesCircleOverlapSector(circle.Transform.Position, circle.WidthOrRadius, eye, angle, distance))
          attackables.push_back({target});
      }
    };
    const float gatherDistance = world.At<C_GatherDistance>(hero).Value;
    for (const Entity hex : GetHexesForCurrentHeroPositionForFOV(world, world.Single<C_HexesCache>(), eye)) {
      const auto* const children = world.Get<CS_HexChildrenGO>(hex);
      if (!children) continue;
      for (const CS_HexChildrenGO& child : *children) {
        if (IsDepositToStrike(child.GOEntity)) look(child.GOEntity, gatherDistance);
      }
    }
    const float attackDistance = world.At<C_AttackDistance>(hero).Value;
    const auto monsters = world.Query<>()
                              .With<C_MonsterTag, CS_Collider, C_IsAlive, C_LockableShowState_Shown>()
                              .None<C_PeacefulStateTag>();
    for (auto [monster] : monsters) look(monster, attackDistance);
  }

  bool IsDepositToStrike(Entity object) const {
    Engine::World& world = GetWorld();
    return world.Has<C_ResourceDepositTag>(object) && world.IsEnabled<C_AttackableTag>(object) &&
           world.IsEnabled<CS_Collider>(object) && world.At<C_HealthPoints>(object).HealthPoints > 0;
  }
};

ToolType ToolFor(Engine::World& world, Entity target) {
  if (world.Has<C_ResourceDepositTag>(target))
    return world.At<C_ResourceDepositTypeConfig>(target).DepositTypeConfig->ToolType;
  return ToolType::Sword;
}

// Takes the tool for what is nearest.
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
      ServicesOf(world).Need<ChangesManager>()->AppendChanges<C_HeroActiveTool>(hero);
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
  AddSystems<PreLogicGroup, S_HeroFOV, S_HeroToolInteractionDetector>(world);
  AddSystems<CoreLogicGroup, S_HeroActiveToolAttackableCalculator>(world);
}

}  // namespace Varnholt::Client

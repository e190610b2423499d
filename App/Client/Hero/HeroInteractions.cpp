#include "App/Client/Hero/FieldOfView.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroGather.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Scenarios/ScreenPhases.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/HexCoords.h"

namespace Varnholt::Client {

using namespace Common;

using Engine::Entity;

// When the hero's swing lands, his tool works on everything that it can work on.
class S_HeroToolInteraction final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    if (!world.IsEnabled<C_HitTag>(hero) || world.IsEnabled<C_Respawn>(hero)) return;
    const Entity tool = world.At<C_HeroActiveTool>(hero).E_activeTool;
    const ToolType type = world.At<C_ToolType>(tool).ToolType;
    std::vector<Entity> deposits, monsters;
    for (const CS_HeroAttackableEntities& target : world.At<CS_HeroAttackableEntities>(hero)) {
      const Entity entity = target.E_attackable;
      if (const auto* const deposit = world.Get<C_ResourceDepositTypeConfig>(entity)) {
        if (deposit->DepositTypeConfig->ToolType == type) deposits.push_back(entity);
      } else if (type == ToolType::Sword) {
        monsters.push_back(entity);
      }
    }
    auto& vibration = ServicesOf(world).Need<VibrationManager>();
    if (!monsters.empty()) {
      vibration.PlayVibration(VibrationPlacement::HitEnemy);
      AttackMonsters(world, tool, monsters);
    }
    if (!deposits.empty()) {
      vibration.PlayVibration(VibrationPlacement::DepositGathering);
      GatherDeposits(world, tool, deposits);
    }
  }
};

namespace {

// A blow counts once.
class S_HeroCleanup final : public Engine::System {
  void OnUpdate() override {
    for (auto [hero] : GetWorld().Query<>().With<C_HeroTag, C_HitTag>())
      GetWorld().Enable<C_HitTag>(hero, false);
  }
};

bool Touches(const ColliderData& hero, const ColliderData& zone) {
  const glm::vec3& center = hero.Transform.Position;
  switch (zone.ColliderType) {
    case ColliderType::Rect: return DoesCircleOverlapRect(center, hero.WidthOrRadius, zone);
    case ColliderType::Sector:
      return DoesCircleOverlapSector(center, hero.WidthOrRadius, zone.Transform, zone.HeightOrAngle,
                                     zone.WidthOrRadius);
    default: return DoCirclesOverlap(center, hero.WidthOrRadius, zone.Transform.Position, zone.WidthOrRadius);
  }
}

// Notices when the hero enters and leaves the areas in which things act on him:
//
//   off -> JustStarted -> InProcess ... -> JustFinished -> off
//
// Each state but InProcess lasts one update, and each change is announced.
class S_HeroCheckInteractableColliders final : public Engine::System {
  void OnCreate() override { Require<C_HeroTag>(); }

  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const HexCoords coords = HexCoords::FromPoint(world.At<C_Transform>(hero).Position);
    const Entity hex = world.Single<C_HexesCache>().Find(coords.ToId());
    if (!hex) {
      // A scene may show him anywhere.
      if (!IsPlayerWatching())
        EngineLoggerUtils::Error("HeroCheckInteractableCollidersSystem", "Hero on not existing hex {}",
                                 coords.ToText());
      return;
    }
    _body = world.At<CS_Collider>(hero).at(0).Collider;
    _isAlive = world.IsEnabled<C_IsAlive>(hero);

    // An interaction that ends in this update may begin again in the next one at the earliest.
    std::vector<Entity> running;
    for (auto [object] : world.Query<>().With<C_Interaction>()) running.push_back(object);
    for (const Entity object : running) GoOn(object);
    if (!_isAlive) return;
    BeginOn(hex, running);
    for (const CS_HexNeighbors& neighbor : world.At<CS_HexNeighbors>(hex))
      BeginOn(neighbor.Neighbor, running);
    for (auto [object] : world.Query<>().With<C_NonStaticInteractable>()) BeginWith(object, running);
  }

  bool IsHeroAt(Entity object) const {
    if (!_isAlive || !GetWorld().IsEnabled<CS_InteractableColliders>(object)) return false;
    const auto& zones = GetWorld().At<CS_InteractableColliders>(object);
    return std::any_of(zones.begin(), zones.end(),
                       [&](const CS_InteractableColliders& zone) { return Touches(_body, zone.Collider); });
  }

  void GoOn(Entity object) {
    C_Interaction& interaction = GetWorld().At<C_Interaction>(object);
    const ProcessState before = interaction.State;
    if (before == ProcessState::JustFinished) {
      GetWorld().Enable<C_Interaction>(object, false);
    } else {
      interaction.State = IsHeroAt(object) ? ProcessState::InProcess : ProcessState::JustFinished;
      if (interaction.State == before) return;
    }
    Announce(object);
  }

  void BeginOn(Entity hex, const std::vector<Entity>& running) {
    const auto* const children = GetWorld().Get<CS_HexChildrenGO>(hex);
    if (!children) return;
    for (const CS_HexChildrenGO& child : std::vector(*children)) BeginWith(child.GOEntity, running);
  }

  void BeginWith(Entity object, const std::vector<Entity>& running) {
    Engine::World& world = GetWorld();
    if (!world.Has<C_Interaction>(object) || world.IsEnabled<C_Interaction>(object) || !IsHeroAt(object) ||
        std::find(running.begin(), running.end(), object) != running.end())
      return;
    world.Enable<C_Interaction>(object);
    world.At<C_Interaction>(object) = {ProcessState::JustStarted,
                                       static_cast<float>(GetClock().SecondsSinceStart())};
    Announce(object);
  }

  void Announce(Entity object) {
    ServicesOf(GetWorld()).Need<ChangesManager>().AppendChanges<C_Interaction>(object);
  }

  ColliderData _body;
  bool _isAlive = false;
};

}  // namespace

void AddHeroInteractions(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_HeroToolInteraction, S_HeroCheckInteractableColliders>(world);
  AddSystems<CleanupGroup, S_HeroCleanup>(world);
}

}  // namespace Varnholt::Client

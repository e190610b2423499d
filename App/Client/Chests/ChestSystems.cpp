#include "App/Client/Chests/ChestSystems.h"

#include "App/Client/Chests/ChestView.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Chests/MapChestConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

class S_BuildChests final : public S_BuildViews<C_ChestView, C_ChestTag> {
 public:
  using After = Engine::Systems<S_BuildHexes>;

 private:
  void Build(Entity chest) override {
    Engine::World& world = GetWorld();
    if (IsHeroOn(world, chest)) return;
    ChestView* const view = SpawnInTurn(chest, "ChestView", MapViewKind::Chests);
    if (!view) return;
    view->SetData(world, chest);
    if (world.Has<C_LockableShowState_Appearing>(chest)) {
      world.Remove<C_LockableShowState_Appearing>(chest);
      world.Add<C_LockableShowState_Shown>(chest);
      view->Appear();
    }
    world.Enable<CS_Collider>(chest);
    world.Enable<CS_InteractableColliders>(chest, !world.IsEnabled<C_Cooldown>(chest));
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(chest);
  }
};

class S_ClientChestUpdate final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientChestUpdate::Change); }

  void Change(const ChestEntityChangeNetworkMessage& message) {
    const Entity chest = Service<EntityRegistry>().GetEntity(message.EntityId);
    if (!chest)
      return EngineLoggerUtils::Error("Client Chest Update", "Cannot find chest with id {}",
                                      message.EntityId);
    if (message.IsNeedRemove) {
      GetWorld().Add<C_RemoveTag>(chest);
    } else {
      Rest(chest, message.StartTimeCooldown);
    }
  }

  void Rest(Entity chest, Engine::DateTime start) {
    Engine::World& world = GetWorld();
    const float duration = world.At<C_ChestConfig>(chest).Config->CooldownInSeconds;
    world.Enable<C_Cooldown>(chest);
    world.At<C_Cooldown>(chest) = {
        .StartTime = start, .DurationInSeconds = duration, .TimeLeftInSeconds = duration};
    world.Enable<CS_InteractableColliders>(chest, false);
    world.Enable<C_Interaction>(chest, false);
    auto& changes = ServicesOf(world).Need<ChangesManager>();
    changes.AppendChanges<C_Cooldown>(chest);
    changes.AppendChanges<CS_InteractableColliders>(chest);
    changes.AppendChanges<C_Interaction>(chest);
  }
};

// An emptied chest stays until it has been seen to vanish.
class S_ClientChestRemove final : public Engine::System {
  void OnUpdate() override {
    for (auto [chest, holder] : GetWorld()
                                    .Query<const C_ChestView>()
                                    .With<C_ChestTag, C_RemoveTag>()
                                    .None<C_ResourcePurchasingAnimation>()) {
      ServicesOf(GetWorld()).Need<ResourceManager>().Despawn(holder.View);
      LeaveHex(GetWorld(), chest);
      GetWorld().Destroy(chest);
    }
  }
};

}  // namespace

void AddChestViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildChests>(world);
}

void AddChestSystems(Engine::World& world) {
  AddSystems<PostLogicGroup, S_ClientChestUpdate>(world);
  AddSystems<CleanupGroup, S_ClientChestRemove>(world);
}

}  // namespace Varnholt::Client

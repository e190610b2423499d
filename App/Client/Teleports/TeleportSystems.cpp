/*
 * Takes a teleport from its first appearance to the hero's journey. One system spawns the view,
 * gives it its data and enables the colliders; the other looks for interactions that have just
 * begun and passes the configured spawn point to TeleportationManager.
 */
#include "App/Client/Teleports/TeleportSystems.h"

#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_BuildTeleport final : public S_BuildViews<C_TeleportView, C_TeleportConfig> {
  void Build(Engine::Entity teleport) override {
    Engine::World& world = GetWorld();
    const TeleportConfig& config = *world.At<C_TeleportConfig>(teleport).Config;
    TeleportView* const view = SpawnInTurn(teleport, "Teleport_" + std::string(Engine::EnumName(config.Type)),
                                           MapViewKind::Teleports);
    // Without a view the colliders are not enabled here either.
    if (!view) return;
    view->SetData(world, teleport);
    if (FinishAppearing(teleport)) view->GrowIn();
    world.Enable<CS_Collider>(teleport);
    // A locked teleport ends here: it has its view and CS_Collider, but its interactable colliders
    // are not enabled by this system.
    if (!world.Has<C_LockableLockState_Unlocked>(teleport)) return;
    view->Unlock(false);
    world.Enable<CS_InteractableColliders>(teleport);
    // Announced after enabling, so that listeners find the colliders in their new state.
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(teleport);
  }
};

class S_Teleportation final : public Engine::System {
  void OnUpdate() override {
    for (auto [teleport, config, interaction] :
         GetWorld()
             .Query<const C_TeleportConfig, const C_Interaction>()
             .With<C_LockableShowState_Shown, C_LockableLockState_Unlocked>()) {
      // Later states of the same interaction are passed over; otherwise a hero who stays in the
      // teleport would set off again on each update.
      if (interaction.State != ProcessState::JustStarted) continue;
      EngineLoggerUtils::Info(Name(), "Start teleport");
      ServicesOf(GetWorld()).Need<TeleportationManager>().Teleport(config.Config->TargetSpawnPoint);
    }
  }
};

}  // namespace

void AddTeleportViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildTeleport>(world);
}

void AddTeleportation(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_Teleportation>(world);
}

}  // namespace Varnholt::Client

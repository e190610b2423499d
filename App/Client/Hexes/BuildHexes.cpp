/*
 * Builds what is seen of a map hex: a view picked by the hiding type, with a ground picked by the
 * tile. A hex that is already shown is only set up, while another also starts its entrance, at
 * whose end its state goes from appearing to shown.
 */
#include "App/Client/Hexes/BuildHexes.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/Hexes/TileRegistry.h"

namespace Varnholt::Client {

using namespace Common;

class S_BuildHexes final : public S_BuildViews<C_HexView, C_HexConfig> {
  void Build(Engine::Entity hex) override {
    const C_HexConfig& config = GetWorld().At<C_HexConfig>(hex);
    const TileConfig& tile = *config.TileConfig;
    const std::string key = Engine::EnumName(config.HexConfig->HidingType);
    const std::string groundKey = Engine::EnumName(tile.HexChildViewType);
    // All three assets are checked before anything is spawned, so a missing one leaves nothing to
    // take back.
    if (!HasAssets(hex, {key, groundKey, tile.MaterialName})) return;
    AHexView* const view = Spawn(hex, key, MapViewKind::Hexes);
    if (!view) return;
    auto* const ground = Resources().Spawn<HexChildView>(groundKey, view->Object());
    if (!ground) {
      // Without ground the view is of no use, so both it and the component are taken back before
      // the hex is marked.
      Resources().Despawn(view);
      GetWorld().Remove<C_HexView>(hex);
      return MarkInvalid(hex, groundKey);
    }

    const bool isShown = GetWorld().Has<C_LockableShowState_Shown>(hex);
    const bool isLocked = GetWorld().Has<C_LockableLockState_Locked>(hex);
    view->SetData(*config.HexConfig, tile, *ground, isShown, isLocked);
    if (isShown) return;
    const auto finishShowing = [world = Engine::Ref(GetWorld()), hex] {
      // This may run long after Build, when the world is gone or the hex has left the appearing
      // state. Then it changes nothing.
      if (!world || !world->Has<C_LockableShowState_Appearing>(hex)) return;
      world->Remove<C_LockableShowState_Appearing>(hex);
      world->Add<C_LockableShowState_Shown>(hex);
    };
    // With ForcedGameplay set, Unlock calls finishShowing before it returns.
    const bool isAnimated = !ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay;
    isLocked ? view->Appear(finishShowing) : view->Unlock(isAnimated, finishShowing);
  }
};

void AddHexViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildHexes>(world);
}

}  // namespace Varnholt::Client

/*
 * Hands the current map's background to MapView, from a system of ViewSpawnGroup. The map's config
 * and the MapView service have to be there when it first updates.
 */
#include "App/Client/Scene/MapBackground.h"

#include "App/Client/Scene/MapView.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Client {
namespace {

class S_SetupMapBackground final : public Engine::System {
  void OnUpdate() override {
    const Common::MapConfig& map = *GetWorld().Single<Common::C_CurrentMapConfig>().MapConfig;
    Common::ServicesOf(GetWorld()).Need<MapView>().SetBackground(map.MapBackGroundConfig);
    // The map's config is read just once; a later change to it would not reach the view.
    SwitchOn(false);
  }
};

}  // namespace

void AddMapBackground(Engine::World& world) {
  Common::AddSystems<Common::ViewSpawnGroup, S_SetupMapBackground>(world);
}

}  // namespace Varnholt::Client

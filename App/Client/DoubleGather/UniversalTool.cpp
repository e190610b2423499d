#include "App/Client/DoubleGather/UniversalTool.h"

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The tool hangs on the hero all the time, like his other tools.
class S_DoubleGatherToolViewCreator final : public ViewBuilder {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const C_HeroView* const hero = world.TrySingle<C_HeroView>();
    const Engine::Entity feature = world.SingleEntity<C_DoubleGatherFeature>();
    if (!hero || !hero->View->HasSkin() || !HasAssets(feature, {"UniversalTool"})) return;
    SwitchOn(false);
    ToolView* const view =
        Resources().Spawn<ToolView>("UniversalTool", hero->View->ToolParent(), &Services());
    if (!view) return MarkInvalid(feature, "UniversalTool");
    view->PrepareView(
        Services().Need<SettingsManager>().GetGameSettings().ToolsSettings.DoubleGatherToolSettings);
    view->Object().SetActive(false);
    world.Add<C_ToolView>(feature, {view});
    world.Add<C_ActiveToolTag>(feature);
    world.Enable<C_ActiveToolTag>(feature, false);
  }
};

}  // namespace

void AddUniversalToolViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_DoubleGatherToolViewCreator>(world);
}

}  // namespace Varnholt::Client

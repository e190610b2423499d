#include "App/Client/InteractionButtons/InteractionButtonSystems.h"

#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/InteractionButtons/InteractionButtonView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_BuildInteractionButtons final : public S_BuildViews<C_InteractionButtonView, C_InteractionButtonTag> {
 public:
  using After = Engine::Systems<S_BuildHexes>;

 private:
  void Build(Engine::Entity button) override {
    Engine::World& world = GetWorld();
    const InteractionButtonType type = world.At<C_InteractionButtonConfig>(button).Config->Type;
    const std::string key = "InteractiveButton_" + std::string(Engine::EnumName(type));
    if (!HasAssets(button, {key}) || IsHeroOn(world, button)) return;
    const InteractionButtonTypeConfig& typeConfig =
        Services().Need<ConfigManager>().GetGameConfig().GameObjectConfigs.GetInteractionButtonConfig(type);
    InteractionButtonView* const view = Spawn(button, key, MapViewKind::InteractionButtons);
    if (!view) return;
    view->SetData(world, button, typeConfig);
    FinishAppearing(button);
    world.Enable<CS_Collider>(button);
    if (world.At<C_InteractionButtonData>(button).IsUsed) return;
    world.Enable<CS_InteractableColliders>(button);
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(button);
  }
};

}  // namespace

void AddInteractionButtonViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildInteractionButtons>(world);
}

}  // namespace Varnholt::Client

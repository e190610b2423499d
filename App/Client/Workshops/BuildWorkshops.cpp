#include "App/Client/Workshops/BuildWorkshops.h"

#include "App/Client/Workshops/WorkshopView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Contracts/ContractProviderConfig.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

struct C_WorkshopView {
  Engine::Ref<WorkshopView> View;
};

class S_BuildWorkshops final : public S_BuildViews<C_WorkshopView, C_RenderedAspect> {
  void Build(Entity workshop) override {
    const auto& [key, type] = Describe(workshop);
    WorkshopView* const view = SpawnInTurn(workshop, key, MapViewKind::ContractProviders);
    if (!view) return;
    Engine::World& world = GetWorld();
    FinishAppearing(workshop);
    world.Enable<CS_Collider>(workshop);
    // A trader who has done his one trade is of no more use.
    const bool isOfUse = world.Has<C_CurrentContract>(workshop);
    world.Enable<C_ContractProcessAvailableTag>(workshop, isOfUse);
    world.Enable<CS_InteractableColliders>(workshop, isOfUse);
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(workshop);
    view->SetData(world, workshop, type->InteractionArea);
  }

  std::pair<std::string, const CollidersConfig*> Describe(Entity workshop) {
    Engine::World& world = GetWorld();
    if (const auto* const converter = world.Get<C_ConverterTypeConfig>(workshop))
      return {Engine::EnumName(converter->TypeConfig->ConverterType), converter->TypeConfig};
    if (const auto* const workbench = world.Get<C_WorkbenchTypeConfig>(workshop))
      return {"Workbench" + std::string(Engine::EnumName(workbench->TypeConfig->ToolType)),
              workbench->TypeConfig};
    const ContractProviderTypeConfig* const provider =
        world.At<C_ContractProviderTypeConfig>(workshop).TypeConfig;
    return {Engine::EnumName(provider->ContractProviderType), provider};
  }
};

}  // namespace

void AddWorkshopViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildWorkshops>(world);
}

}  // namespace Varnholt::Client

#include "App/Common/Components/Views.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/Generators/Workshops.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Common {
namespace {

void AddWork(MapObjectBuilder& workbench, const MapEntityGeneratorParameters& parameters,
             const WorkbenchConfig& config, const WorkbenchTypeConfig& type,
             const WorkbenchSerializable* saved) {
  C_Contracts contracts;
  for (const ContractConfig& contract : type.Contracts) contracts.Configs.push_back(&contract);
  workbench.Add(C_WorkbenchTag{}, C_WorkbenchConfig{&config}, C_WorkbenchTypeConfig{&type},
                C_ContractProvider{type.ContractKind, SoundType::UpdateTool}, std::move(contracts),
                SavedInventory(saved), C_LastFinishedContract{saved ? saved->LastFinishedContractIdx : -1});

  if (saved && saved->CurrentContractStartTime.IsSet()) {
    const int index = std::clamp(saved->CurrentContractIdx, 0, type.ContractsCount() - 1);
    // A tool is ready when the player comes back.
    const Engine::DateTime longAgo = workbench.GetWorld().GetClock().UtcNow() - Engine::TimeSpan::FromDays(1);
    AddContract(workbench, type.GetContract(index), index, longAgo);
  } else {
    const int tier = parameters.HeroInventory.GetLastObtainedItemTier(ToItemType(config.ToolType));
    const int index = type.GetContractForRewardTierOrLast(tier + 1);
    AddContract(workbench, type.GetContract(index), index, {});
  }
}

void CreateWorkbench(const MapEntityGeneratorParameters& parameters, const WorkbenchConfig& config,
                     Engine::Entity hex) {
  const WorkbenchTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetWorkbenchTypeConfig(config.ToolType);
  const WorkbenchSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.WorkbenchesById, config.FullIdTag.Id);
  MapObjectBuilder workbench(parameters);
  const int id = workbench.Register(saved);
  workbench.SetName(
      fmt::format("Workbench_{}:eId_{}:Id_{}", config.Coords.ToText(), id, config.FullIdTag.Id));
  const bool isShown = PlaceWorkshop(workbench, hex, config, type);
  workbench.AddSwitched(C_ContractProcessAvailableTag{}, isShown);
  workbench.Add(C_ResourcePurchasing{});
  workbench.AddOff(C_ResourcePurchasingAnimation{}, C_CameraTemporaryTarget{});
  AddWork(workbench, parameters, config, type, saved);
  workbench.SaveIfNew();
}

// A tool that the hero ordered before he left is ready when he arrives, or he would pay for it again there.
void CreateWorkbenchOfOtherMap(const MapEntityGeneratorParameters& parameters,
                               const WorkbenchSerializable& saved) {
  const MapConfig* const map = FindMapOfWorkshopElsewhere(parameters, saved, saved.CurrentContractStartTime);
  const WorkbenchConfig* const config = map ? map->GetWorkbenchConfig(saved.Id) : nullptr;
  if (!config) return;
  MapObjectBuilder workbench(parameters,
                             fmt::format("Workbench_restored:eId_{}:Id_{}", saved.EntityId, saved.Id));
  workbench.Register(&saved);
  workbench.Add(C_ContractProcessFromOtherMapTag{}, C_ContractProcessAvailableTag{});
  AddWork(workbench, parameters, *config,
          parameters.GameConfig.GameObjectConfigs.GetWorkbenchTypeConfig(config->ToolType), &saved);
}

}  // namespace

void RenderedWorkbenchesEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const WorkbenchConfig& config : parameters.MapConfig.Workbenches) {
    const Engine::Entity hex = FindHex(parameters, "Workbench", config.FullIdTag.Id, config.Coords);
    if (hex) CreateWorkbench(parameters, config, hex);
  }
  if (!parameters.StorageManager) return;
  for (const WorkbenchSerializable& saved : parameters.StorageManager->LoadAllWorkbenches()) {
    CreateWorkbenchOfOtherMap(parameters, saved);
  }
}

}  // namespace Varnholt::Common

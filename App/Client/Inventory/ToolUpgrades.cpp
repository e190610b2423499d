#include "App/Client/Inventory/ToolUpgrades.h"

#include <algorithm>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

const WorkbenchTypeConfig* FindWorkbenchType(ItemType tool) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  return FindLast(
      config.GameObjectConfigs.Workbenches,
      [](const WorkbenchTypeConfig& workbench) { return ToItemType(workbench.ToolType); }, tool);
}

bool HasWorkbench(ItemType tool) {
  const auto improves = [&](const WorkbenchConfig& workbench) {
    return ToItemType(workbench.ToolType) == tool;
  };
  return std::ranges::any_of(
      ManagerFactory::Get<ConfigManager>().GetGameConfig().MapConfigs,
      [&](const auto& map) { return std::ranges::any_of(map->Workbenches, improves); });
}

const ContractConfig* FindToolUpgrade(ItemType tool, int tier) {
  const WorkbenchTypeConfig* const workbench = FindWorkbenchType(tool);
  if (!workbench || workbench->Contracts.empty()) return nullptr;
  const ContractConfig& contract =
      workbench->GetContract(workbench->GetContractForRewardTierOrLast(tier + 1));
  return tier < contract.Reward.Amount ? &contract : nullptr;
}

bool IsBeingMade(Engine::World& world, ItemType tool, int tier) {
  for (auto [workbench, type, process, contract] :
       world.Query<const C_WorkbenchTypeConfig, const C_ContractProcess, const C_CurrentContract>()
           .With<C_WorkbenchTag>()) {
    if (ToItemType(type.TypeConfig->ToolType) == tool && process.State == ProcessState::InProcess &&
        contract.Config && contract.Config->Reward.Amount == tier) {
      return true;
    }
  }
  return false;
}

}  // namespace Varnholt::Client

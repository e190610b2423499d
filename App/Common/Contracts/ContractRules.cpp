#include "App/Common/Contracts/ContractRules.h"

#include <algorithm>
#include <limits>

#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {

std::vector<ItemAmount> GetContractCost(const ContractConfig& contract, int repetitions) {
  std::vector<ItemAmount> cost = contract.GetRequirementsForNContracts(repetitions);
  std::erase_if(cost, [](const ItemAmount& item) {
    return item.Amount <= 0 || !StaticCaches::IsItem(StaticCaches::ResourceItems, item.ItemType);
  });
  return cost;
}

int CountAffordableContracts(const ContractConfig& contract, const Inventory& payer) {
  const std::vector<ItemAmount> cost = GetContractCost(contract, 1);
  // What takes nothing is ordered one by one.
  int repetitions = cost.empty() ? 1 : std::numeric_limits<int>::max();
  for (const ItemAmount& item : cost) {
    repetitions = std::min(repetitions, payer.GetItemAmount(item.ItemType) / item.Amount);
  }
  return repetitions;
}

int CountPossibleOrders(Engine::World& world, const ContractConfig& contract) {
  const Inventory& hero = GetHeroInventory(world);
  const std::vector<ItemAmount> requirements = GetRequirementsFromConfig(contract.Requirements);
  return AreRequirementsFulfilled(world, requirements, &hero) ? CountAffordableContracts(contract, hero) : 0;
}

}  // namespace Varnholt::Common

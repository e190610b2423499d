#include "Configs/Contracts/ContractConfig.h"

#include <fmt/core.h>

#include "Configs/Contracts/ContractProviderConfig.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Common {

// The panel over a workshop has room for three.
DESCRIBE_WITH(ContractConfig, .Count("Requirements", 1, 3).AtLeast("Duration", 0), Reward, Requirements,
              Duration);
DESCRIBE(ConverterResourcesPurchaseConfig, DefaultResourceCountByHardCurrency, DefaultResourceCountByAds,
         HardCurrencyPrice, AdditionalCountPerLevel);
DESCRIBE_WITH(ContractProviderTypeConfig, .Inherits<CollidersConfig>(), ContractProviderType,
              ResourcePurchasingConfig);
DESCRIBE_WITH(ContractProviderConfig, .Inherits<PlacementConfig>(), Id, ContractProviderType, ContractKind,
              Contracts);

std::vector<ItemAmount> ContractConfig::GetRequirementsForNContracts(int count) const {
  std::vector<ItemAmount> amounts;
  for (const ItemAmountSerializable& requirement : Requirements) {
    amounts.push_back(requirement.ToItemAmount().Times(count));
  }
  return amounts;
}

std::vector<ItemType> ContractConfig::GetContractItemTypes() const {
  std::vector<ItemType> types;
  for (const ItemAmountSerializable& requirement : Requirements) types.push_back(requirement.ItemType);
  types.push_back(Reward.ItemType);
  return types;
}

const ItemAmountSerializable& ContractConfig::GetSingleRequirement() const {
  if (Requirements.size() == 1) return Requirements.front();
  throw VarnholtException(fmt::format(
      "The contract config is not a single requirement contract, requirements n={}", Requirements.size()));
}

}  // namespace Varnholt::Common

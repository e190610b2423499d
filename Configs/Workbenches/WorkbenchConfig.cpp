#include "Configs/Workbenches/WorkbenchConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "KW/Common/Collections.h"

namespace Varnholt::Common {

DESCRIBE_WITH(WorkbenchTypeConfig, .Inherits<CollidersConfig>(), ToolType, ContractKind, Contracts);
DESCRIBE_WITH(WorkbenchConfig, .Inherits<PlacementConfig>(), FullIdTag, ToolType);
DESCRIBE_WITH(WorkbenchResourcePurchaseCoefficientsConfig, .Count("Coefficients", 1), Coefficients,
              HardCurrencyPrice);

const ContractConfig& WorkbenchTypeConfig::GetContract(int index) const {
  return KW::GetElementByClampedIndex(Contracts, index);
}

int WorkbenchTypeConfig::GetContractForRewardTierOrLast(int tier) const {
  const auto rewardTier = [](const ContractConfig& contract) { return contract.Reward.Amount; };
  const ContractConfig* const found = FindFirst(Contracts, rewardTier, tier);
  return found ? static_cast<int>(found - Contracts.data()) : ContractsCount() - 1;
}

float WorkbenchResourcePurchaseCoefficientsConfig::GetCoefficientByLevel(int level) const {
  return KW::GetElementByClampedIndex(Coefficients, level);
}

}  // namespace Varnholt::Common

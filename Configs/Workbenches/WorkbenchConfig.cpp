#include "Configs/Workbenches/WorkbenchConfig.h"

#include <algorithm>

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {
namespace {

template <class T>
const T& Nearest(const std::vector<T>& list, int index) {
  return list.at(static_cast<size_t>(std::clamp(index, 0, std::max(0, static_cast<int>(list.size()) - 1))));
}

}  // namespace

DESCRIBE_WITH(WorkbenchTypeConfig, .Inherits<CollidersConfig>(), ToolType, ContractKind, Contracts);
DESCRIBE_WITH(WorkbenchConfig, .Inherits<PlacementConfig>(), FullIdTag, ToolType);
DESCRIBE(WorkbenchResourcePurchaseCoefficientsConfig, Coefficients, HardCurrencyPrice);

const ContractConfig& WorkbenchTypeConfig::GetContract(int index) const {
  return Nearest(Contracts, index);
}

int WorkbenchTypeConfig::GetContractForRewardTierOrLast(int tier) const {
  const auto rewardTier = [](const ContractConfig& contract) { return contract.Reward.Amount; };
  const ContractConfig* const found = FindFirst(Contracts, rewardTier, tier);
  return found ? static_cast<int>(found - Contracts.data()) : ContractsCount() - 1;
}

float WorkbenchResourcePurchaseCoefficientsConfig::GetCoefficientByLevel(int level) const {
  return Nearest(Coefficients, level);
}

}  // namespace Varnholt::Common

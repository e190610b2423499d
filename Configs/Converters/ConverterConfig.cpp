#include "Configs/Converters/ConverterConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ConverterTypeConfig, .Inherits<CollidersConfig>(), ConverterType, ContractKind, Contract,
              ResourcePurchasingConfig);
DESCRIBE_WITH(ConverterConfig, .Inherits<PlacementConfig>(), Id, ConverterType, RewardAmount,
              RequirementAmount);

ContractConfig ConverterConfig::ContractFor(const ConverterTypeConfig& type) const {
  ContractConfig contract = type.Contract;
  contract.Reward.Amount = RewardAmount;
  const size_t count = std::min(contract.Requirements.size(), RequirementAmount.size());
  for (size_t i = 0; i < count; ++i) contract.Requirements[i].Amount = RequirementAmount[i];
  return contract;
}

}  // namespace Varnholt::Common

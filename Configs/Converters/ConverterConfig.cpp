#include "Configs/Converters/ConverterConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ConverterTypeConfig, .Inherits<CollidersConfig>(), ConverterType, ContractKind, Contract,
              ResourcePurchasingConfig);
DESCRIBE_WITH(ConverterConfig, .Inherits<PlacementConfig>(), Id, ConverterType, RewardAmount,
              RequirementAmount);

}  // namespace Varnholt::Common

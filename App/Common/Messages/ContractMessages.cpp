#include "App/Common/Messages/ContractMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ContractStartRequestNetworkMessage, ContractProviderEntityId, ContractIdx, ContractsAmount);
DESCRIBE(ContractStartNetworkMessage, EntityId, ContractIdx, Time);
DESCRIBE(ContractFinishNetworkMessage, EntityId, ContractIdx, IsLast);
DESCRIBE(OrderedToolNetworkMessage, Tool, Tier);
DESCRIBE(ContractSwitchNetworkMessage, EntityId, ContractIdx);

}  // namespace Varnholt::Common

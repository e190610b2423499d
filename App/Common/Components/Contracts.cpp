#include "App/Common/Components/Contracts.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_ContractProvider, ContractKind, PlaySoundType);
DESCRIBE(C_CurrentContract, Idx);
DESCRIBE(C_LastFinishedContract, Idx);
DESCRIBE(C_ContractProcess, State, Time);
DESCRIBE(C_MainMapId, MapId);
DESCRIBE(C_ResourcePurchasing, PurchaseByHardCurrency, PurchaseByAds, Price);
DESCRIBE(C_ResourcePurchasingAnimation, IsUseHardCurrency, ItemAmount);

}  // namespace Varnholt::Common

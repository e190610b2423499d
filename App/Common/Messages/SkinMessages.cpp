#include "App/Common/Messages/SkinMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(PurchaseSkinRequestNetworkMessage, Id);
DESCRIBE(PurchasedSkinNetworkMessage, Id);
DESCRIBE(RemovedSkinNetworkMessage, Id);
DESCRIBE(SelectSkinRequestNetworkMessage, Id);
DESCRIBE(SelectedSkinNetworkMessage, Id);

}  // namespace Varnholt::Common

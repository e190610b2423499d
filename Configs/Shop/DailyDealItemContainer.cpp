#include "Configs/Shop/DailyDealItemContainer.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(DailyDealItemContainer, Item, IsBought, IsFreeSlot, Price);

}  // namespace Varnholt::Common

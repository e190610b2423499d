/*
 * Describes amounts and prices; the text form keeps all three places, so empty data leave a slash
 * before the bracket.
 */
#include "Configs/Items/ItemAmountSerializable.h"

#include <fmt/core.h>

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(ItemAmountSerializable, ItemType, Amount, Data);
DESCRIBE(CommonPrices, AdsSkipPrice);

std::string ItemAmountSerializable::ToString() const {
  return fmt::format("[{}/{}/{}]", Engine::EnumName(ItemType), Amount, Data);
}

}  // namespace Varnholt::Common

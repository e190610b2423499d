#include "Vocabulary/ItemAmount.h"

#include <fmt/core.h>

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ItemAmount, .FullName("Varnholt.App.Common.Helpers.ItemAmount"), ItemType, Amount, Data);

ItemAmount ItemAmount::Times(int multiplier) const {
  const auto product = static_cast<uint32_t>(Amount) * static_cast<uint32_t>(multiplier);
  return {ItemType, static_cast<int>(product), Data};
}

std::string ItemAmount::ToString() const {
  const std::string data = Data == NoData ? "" : fmt::format("[{}]", Data);
  return fmt::format("{}{} - {}", Engine::EnumName(ItemType), data, Amount);
}

}  // namespace Varnholt::Common

#pragma once

#include "Engine/Records/Enum.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// The numbers are those of the items.
DESCRIBED_ENUM(ToolType, None = 0, Sword = 12, Axe = 13, Pickaxe = 14);

inline ItemType ToItemType(ToolType tool) {
  return static_cast<ItemType>(tool);
}

}  // namespace Varnholt::Common

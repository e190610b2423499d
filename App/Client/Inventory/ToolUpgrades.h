#pragma once

#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {
struct ContractConfig;
struct WorkbenchTypeConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// What makes the tool better. Null for one that no workbench knows.
const Common::WorkbenchTypeConfig* FindWorkbenchType(Common::ItemType tool);
// What the workbench asks of a hero with this tier for a better one. Null when there is none.
const Common::ContractConfig* FindToolUpgrade(Common::ItemType tool, int tier);

}  // namespace Varnholt::Client

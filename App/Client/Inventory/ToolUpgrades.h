#pragma once

#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ContractConfig;
struct WorkbenchTypeConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// The kind of workbench that improves the tool. Null if there is none.
const Common::WorkbenchTypeConfig* FindWorkbenchType(Common::ItemType tool);
// Whether any map has a workbench for the tool.
bool HasWorkbench(Common::ItemType tool);
// The order by which a hero with a tool of this tier gets a better one. Null if there is none.
const Common::ContractConfig* FindToolUpgrade(Common::ItemType tool, int tier);
// Whether a workbench is at work on this tier of the tool.
bool IsBeingMade(Engine::World& world, Common::ItemType tool, int tier);

}  // namespace Varnholt::Client

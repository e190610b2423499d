#pragma once

#include <string>

#include "Configs/Tools/ToolType.h"
#include "Main/Play/Worker.h"

// What a player does to get on. Called once a frame; gives whether it is done, and the stick free.
namespace Varnholt {

// Gets together what the object costs, goes to its platform and pays. A hex is named by its coordinates,
// anything else by its tag, as in "Teleport/1".
bool Open(Worker& worker, const std::string& name);

int TierOf(const Worker& worker, Common::ToolType tool);
// Has the tool's workbench make it better, until it has this tier.
bool ImproveTool(Worker& worker, Common::ToolType tool, int tier);

}  // namespace Varnholt

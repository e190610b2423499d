#pragma once

#include "App/Common/Hexes/HexCoords.h"
#include "Configs/Tools/ToolType.h"
#include "Main/Play/Worker.h"

// What a player does to get on. Called once a frame; gives whether it is done, and the stick free.
namespace Varnholt {

// Gets together what the land costs, goes to its platform and pays.
bool OpenLand(Worker& worker, Common::HexCoords coords);

int TierOf(const Worker& worker, Common::ToolType tool);
// Has its workbench make the tool better, until it has this tier.
bool ImproveTool(Worker& worker, Common::ToolType tool, int tier);

}  // namespace Varnholt

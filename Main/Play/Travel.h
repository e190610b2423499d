#pragma once

#include <string>

#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct MapConfig;
}

namespace Varnholt {

class Worker;

const Common::MapConfig& CurrentMap(Engine::World& world);

// Goes through the gates, or to another planet. Called once a frame; gives whether the hero is there.
bool TravelTo(Worker& worker, const std::string& mapId);
// The nearest other map with a deposit or a workshop that gives this, if need be on another planet. Empty
// when there is none.
std::string FindSource(Engine::World& world, Common::ItemType item);

}  // namespace Varnholt

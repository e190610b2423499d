#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Common {

// The two entities of each world that hold the totals and the changes to come.
void CreateStatisticsContainers(Engine::World& world);

}  // namespace Varnholt::Common

#pragma once

#include <memory>
#include <vector>

#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"

namespace Varnholt::Common {

// Those of all kinds of objects, in the order in which they take their turn. The order decides about the
// numbers of new objects: a save that was made with another one stays good, since saved numbers hold.
std::vector<std::unique_ptr<IMapEntityGenerator>> CreateMapEntityGenerators();

}  // namespace Varnholt::Common

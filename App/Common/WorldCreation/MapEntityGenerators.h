#pragma once

#include <memory>
#include <vector>

#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"

namespace Varnholt::Common {

// The generators of all kinds of objects, in the order in which they take their turn. The order decides about
// the numbers of new objects. A save that was made with another order stays good, since saved numbers hold.
std::vector<std::unique_ptr<IMapEntityGenerator>> CreateMapEntityGenerators();

}  // namespace Varnholt::Common

#pragma once

#include "App/Common/Components/Features.h"
#include "Vocabulary/QuestLocator.h"

namespace Varnholt::Common {

struct PlanetConfig;
struct QuestLineConfig;

// How far the main line has come on the planet, in all groups that name it.
C_PlanetProgress MeasurePlanetProgress(const PlanetConfig& planet, const QuestLineConfig& mainLine,
                                       const QuestLocator& active);

}  // namespace Varnholt::Common

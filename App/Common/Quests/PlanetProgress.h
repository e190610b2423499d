#pragma once

#include <string>
#include <vector>

#include "App/Common/Components/Features.h"
#include "Vocabulary/QuestLocator.h"

namespace Varnholt::Common {

struct PlanetConfig;
struct QuestLineConfig;

// How far the main line has come on the planet, in all groups that name it. Once the last quest of all is
// done, `active` is the place behind it. A new planet may have led the hero back from a later one: that stays
// open if any of its quests is among those that he has `done`, which are named by their description keys.
C_PlanetProgress MeasurePlanetProgress(const PlanetConfig& planet, const QuestLineConfig& mainLine,
                                       const QuestLocator& active, const std::vector<std::string>& done = {});

}  // namespace Varnholt::Common

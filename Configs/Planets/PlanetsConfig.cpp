#include "Configs/Planets/PlanetsConfig.h"

#include <algorithm>

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Common {

DESCRIBE_WITH(PlanetConfig, .TextKey("NameKey", "Planets").Between("ProgressCoeff", 0, 1), Id, NameKey, Index,
              Locations, MainLocation, ProgressCoeff, Image);
DESCRIBE(PlanetsConfig, Planets);

const PlanetConfig* PlanetsConfig::GetPlanetByMap(const std::string& mapId) const {
  const auto hasMap = [&](const PlanetConfig& planet) {
    return std::count(planet.Locations.begin(), planet.Locations.end(), mapId) > 0;
  };
  return FindFirst(Planets, hasMap, true);
}

const PlanetConfig* PlanetsConfig::GetPlanetById(const std::string& id) const {
  return FindFirst(Planets, &PlanetConfig::Id, id);
}

}  // namespace Varnholt::Common

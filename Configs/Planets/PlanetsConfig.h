#pragma once

#include <string>
#include <vector>

#include "Engine/Assets/AssetRef.h"

namespace Engine {
struct Sprite;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

struct PlanetConfig {
  static const Engine::Record& Description();

  std::string Id;
  std::string NameKey;
  int Index = 0;
  // The ids of its maps.
  std::vector<std::string> Locations;
  std::string MainLocation;
  float ProgressCoeff = 1;
  Engine::AssetRef<Engine::Sprite> Image;
};

struct PlanetsConfig {
  static const Engine::Record& Description();

  // A new player starts on the first planet's main location.
  std::vector<PlanetConfig> Planets;

  // Null when there is none.
  const PlanetConfig* GetPlanetByMap(const std::string& mapId) const;
  const PlanetConfig* GetPlanetById(const std::string& id) const;
};

}  // namespace Varnholt::Common

#include "Configs/Quests/QuestPointers.h"

#include <algorithm>

#include "Configs/Maps/MapConfig.h"
#include "Configs/Planets/PlanetsConfig.h"

namespace Varnholt::Common {

std::vector<FullIdTag> FindQuestPointers(const std::vector<FullIdTag>& pointers, const MapConfig& map,
                                         const PlanetConfig* planet) {
  if (pointers.empty()) return {};
  std::vector<FullIdTag> here;
  std::copy_if(pointers.begin(), pointers.end(), std::back_inserter(here),
               [&](const FullIdTag& pointer) { return pointer.MapId == map.Id; });
  if (!here.empty()) return here;

  const std::string& target = pointers.front().MapId;
  const MapProperties& ways = map.MapProperties;
  const bool isOnThisPlanet = !planet || std::find(planet->Locations.begin(), planet->Locations.end(),
                                                   target) != planet->Locations.end();
  if (!isOnThisPlanet && !ways.OtherPlanetPoint.Id.empty()) return {ways.OtherPlanetPoint};
  if (const auto way = ways.OtherLocationPoints.find(target); way != ways.OtherLocationPoints.end())
    return {way->second};
  if (ways.MainLocationPoint.Id.empty()) return {};
  return {ways.MainLocationPoint};
}

bool MarksLand(const MapConfig& map, const FullIdTag& pointer, const FullIdTag& land) {
  const MapPointConfig* const point = map.GetMapPointConfigForQuestPointerByFullId(pointer);
  if (!point || point->QuestPointerType != QuestPointerType::HexArrow) return false;
  const HexConfig* const hex = map.GetHexConfig(HexCoords::FromPoint(point->Position()));
  return hex && hex->FullIdTag == land;
}

}  // namespace Varnholt::Common

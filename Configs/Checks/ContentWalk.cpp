#include "Configs/Checks/ContentWalk.h"

#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {

void WalkContent(const GameConfig& config, const VisitValue& visit) {
  WalkData(GameConfig::Description(), &config, "", visit);
  for (const std::shared_ptr<ScenarioConfig>& scenario : config.ScenariosConfig.Scenarios)
    WalkData(ScenarioConfig::Description(), scenario.get(), "scenarios/" + scenario->Id, visit);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    WalkData(MapProperties::Description(), &map->MapProperties, "maps/" + map->Id + ": MapProperties", visit);
    for (const HexConfig& hex : map->HexField)
      WalkData(HexConfig::Description(), &hex, PlaceOf(*map, "hex", hex), visit);
    VisitObjects(*map, [&]<class T>(const std::string& place, const T& object) {
      WalkData(T::Description(), &object, place, visit);
    });
  }
}

}  // namespace Varnholt::Common

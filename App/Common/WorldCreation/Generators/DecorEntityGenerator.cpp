#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/Decors/DecorObjectType.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Common {

void DecorEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const DecorObjectConfig& config : parameters.MapConfig.Decors) {
    const std::string type = Engine::EnumName(config.Type);
    const bool isFree = IsFreeDecor(config.Type) && !parameters.Hexes.Find(config.Coords.ToId());
    const Engine::Entity hex = isFree ? Engine::Entity{} : FindHex(parameters, "Decor", type, config.Coords);
    if (!hex && !isFree) continue;

    MapObjectBuilder decor(parameters,
                           fmt::format("decorEntity[{}_{}]:{}", config.Coords.X, config.Coords.Y, type));
    decor.Register();
    decor.Add(C_DecorTag{}, C_DecorConfig{&config});
    decor.AddOff(C_WaitViewTag{});
    if (isFree) {
      decor.Show();
    } else {
      decor.StandOn(hex);
      decor.ShowWithHex(config.Coords);
    }
  }
}

}  // namespace Varnholt::Common

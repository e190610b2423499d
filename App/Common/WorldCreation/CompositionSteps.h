#pragma once

#include <memory>

#include "Engine/Ecs/Entity.h"

// What S_CompositeGameWorld makes besides the objects of the map, which come from the generators.
namespace Varnholt::Common {

class Inventory;
struct MapEntityGeneratorParameters;

// The hero at the spawn point with his tools. `inventory` is what he owns.
void CompositeHero(const MapEntityGeneratorParameters& parameters, std::shared_ptr<Inventory> inventory);
// His saved bonuses, which may change any object of the map, and the values and the health that follow.
void RestoreHero(const MapEntityGeneratorParameters& parameters);

// Every hex, shown or hidden, open or locked, and the platforms of the locked ones.
void CompositeHexes(const MapEntityGeneratorParameters& parameters);
// What hidden and locked hexes wait for, which may be any object of the map.
void CompositeHexesLockShowStates(const MapEntityGeneratorParameters& parameters);

}  // namespace Varnholt::Common

#pragma once

#include <memory>

#include "Engine/Ecs/Entity.h"

// What S_CompositeGameWorld makes besides the objects of the map, which come from the generators.
namespace Varnholt::Common {

class Inventory;
struct MapEntityGeneratorParameters;

// The hero at the spawn point with his tools. `inventory` is what he owns.
void CompositeHero(const MapEntityGeneratorParameters& parameters, std::shared_ptr<Inventory> inventory);
// The hero's saved bonuses, which may change any object of the map, and the values and the health that
// follow.
void RestoreHero(const MapEntityGeneratorParameters& parameters);

// Every hex, shown or hidden, open or locked, and the platforms of the locked ones.
void CompositeHexes(const MapEntityGeneratorParameters& parameters);
// What hidden and locked hexes wait for, which may be any object of the map.
void CompositeHexesLockShowStates(const MapEntityGeneratorParameters& parameters);

// The shop, what was bought there, the skins, and the objects on the map that open an offer.
void CompositeShop(const MapEntityGeneratorParameters& parameters);
// The time rift, gears, the subscription, rewards that come with time, and statistics.
void CompositeFeatures(const MapEntityGeneratorParameters& parameters);
// A raid that has begun, or the one on offer.
void CompositeRaids(const MapEntityGeneratorParameters& parameters);
void CompositeAds(const MapEntityGeneratorParameters& parameters);
// The active quest, how far it has come on each planet, and the tutorials.
void CompositeQuests(const MapEntityGeneratorParameters& parameters);

}  // namespace Varnholt::Common

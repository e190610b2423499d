#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Offers in the order of the design data.
std::vector<Engine::Entity> GetRunningOffers(Engine::World& world);

// Those that come only once stand before those that come again, then those with an end before those without,
// then the older ones first.
std::vector<Engine::Entity> GetRunningOffersByUrgency(Engine::World& world);

}  // namespace Varnholt::Client

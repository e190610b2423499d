#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Offers in the order of the design data.
std::vector<Engine::Entity> GetRunningOffers(Engine::World& world);

// The offers that the HUD shows, no more than `count`. Those that come only once stand before those that come
// again, then those with an end before those without, then the older ones first.
std::vector<Engine::Entity> GetOffersForHud(Engine::World& world, size_t count);

}  // namespace Varnholt::Client

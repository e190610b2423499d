#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Offers in the order of the design data.
std::vector<Engine::Entity> GetRunningOffers(Engine::World& world);

// The order in which the HUD shows them, no more than `count`: first those that come only once, first those
// with an end, first the oldest.
std::vector<Engine::Entity> GetOffersForHud(Engine::World& world, size_t count);

}  // namespace Varnholt::Client

#pragma once

#include <string_view>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

struct OfferConfig;

// None when there is no such offer, or it is over.
Engine::Entity FindOffer(Engine::World& world, std::string_view internalId);
// Whether the hero already owns something that makes the offer pointless.
bool IsOfferSwitchedOff(Engine::World& world, const OfferConfig& offer);

}  // namespace Varnholt::Common

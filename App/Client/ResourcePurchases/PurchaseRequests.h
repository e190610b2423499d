#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes what a workbench, a converter or a chest offers: paid for, or for an ad that the player then watches.
// Returns whether the hero can pay. If not, the player is offered more of the missing currency.
bool RequestPurchaseResource(Engine::World& world, Engine::Entity seller, bool isPaid);

}  // namespace Varnholt::Client

#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes what a workbench, a converter or a chest offers: paid for, or for an ad that the player then watches.
// Who cannot pay is offered more of what he lacks. Returns whether he could.
bool RequestPurchaseResource(Engine::World& world, Engine::Entity seller, bool isPaid);

}  // namespace Varnholt::Client

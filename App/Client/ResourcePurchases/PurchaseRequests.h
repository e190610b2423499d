#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class SceneObject;
class World;
}  // namespace Engine

namespace Varnholt::Client {

// Takes what a workbench, a converter or a chest offers: paid for, or for an ad that the player then watches.
// When he cannot pay, he reads it over the button. Returns whether he could.
bool RequestPurchaseResource(Engine::World& world, Engine::Entity seller, bool isPaid,
                             Engine::SceneObject& button);

}  // namespace Varnholt::Client

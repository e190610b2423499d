#pragma once

#include "Settings/AnimationSettings.h"

namespace Engine {
class SceneObject;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Client {

// Shows what the hero gets, as long as there is someone to fly to.
void FlyToHero(Engine::World& world, Common::ResourceAnimationType type, Engine::SceneObject& from,
               const Common::ItemAmount& resource);

}  // namespace Varnholt::Client

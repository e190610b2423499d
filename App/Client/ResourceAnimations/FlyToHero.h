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

// Lets what the hero gets fly to him. Does nothing while he has no view.
void FlyToHero(Engine::World& world, Common::ResourceAnimationType type, Engine::SceneObject& from,
               const Common::ItemAmount& resource);

}  // namespace Varnholt::Client

#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct FullIdTag;
}

namespace Varnholt::Server {

// Things appear once their requirements are met, and open by themselves or for what the hero pays.
void AddLockableRules(Engine::World& world);

// Whether the hero can use the obstacle or lockable object. Returns false when it stands on another map.
bool SetInteractionAreaVisibility(Engine::World& world, const Common::FullIdTag& object, bool isVisible);

}  // namespace Varnholt::Server

#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddInteractionButtonViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client

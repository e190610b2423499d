#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddWorkshopViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client

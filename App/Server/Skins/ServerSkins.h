#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct SkinConfig;
}

namespace Varnholt::Server {

// Gives the hero the skin, however it was paid for.
void GrantSkin(Engine::World& world, const Common::SkinConfig& skin);
// The hero changes his clothes.
void WearSkin(Engine::World& world, int id);

// What the player asks of skins.
void AddSkins(Engine::World& world);

}  // namespace Varnholt::Server

#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct SkinConfig;
}

namespace Varnholt::Server {

// However it was paid for.
void GrantSkin(Engine::World& world, const Common::SkinConfig& skin);

// The hero buys skins and changes his clothes.
void AddSkins(Engine::World& world);

}  // namespace Varnholt::Server

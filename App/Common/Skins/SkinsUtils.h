#pragma once

namespace Engine {
class World;
}

// What the server does when the hero gets a skin or loses it. The client is told, and the skin is saved.
namespace Varnholt::Common {

struct ItemAmount;
struct SkinConfig;

bool IsSkinOwned(Engine::World& world, int skinId);
// What the hero gets for a gift. Instead of a skin that he has already, that is its price.
ItemAmount ExchangeOwnedSkin(Engine::World& world, const ItemAmount& gift);

// The hero does not put the skin on by himself.
void AddNewSkinOnServer(Engine::World& world, const SkinConfig& skin);
// If the hero wears the skin, he changes into the default one.
void RemoveSkinOnServer(Engine::World& world, const SkinConfig& skin);

// On both sides: what shows the skin on the map leaves, since there is nothing more to sell.
void RemoveSkinPlatforms(Engine::World& world, int skinId);

}  // namespace Varnholt::Common

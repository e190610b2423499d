#pragma once

#include <string_view>

namespace Engine {
class World;
}

namespace Varnholt::Common {

class Inventory;

// Null before there is a hero.
Inventory* FindHeroInventory(Engine::World& world);
// To be called only when there is a hero.
Inventory& GetHeroInventory(Engine::World& world);
// `token` is the name in the design data.
bool HasToken(Engine::World& world, std::string_view token);

}  // namespace Varnholt::Common

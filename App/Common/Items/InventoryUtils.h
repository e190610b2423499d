#pragma once

#include <string_view>

namespace Engine {
class World;
}

namespace Varnholt::Common {

class Inventory;

// Null before there is a hero.
Inventory* FindHeroInventory(Engine::World& world);
// For those who need him.
Inventory& GetHeroInventory(Engine::World& world);
// By the name that design data give it.
bool HasToken(Engine::World& world, std::string_view token);

}  // namespace Varnholt::Common

#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Common {

class Inventory;

// Null before there is a hero.
Inventory* FindHeroInventory(Engine::World& world);
// For those who need him.
Inventory& GetHeroInventory(Engine::World& world);

}  // namespace Varnholt::Common

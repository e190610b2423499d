#pragma once

#include <string_view>

namespace Engine {
class World;
}

namespace Varnholt::Common {

class Inventory;
struct ItemAmount;

// Null before there is a hero.
Inventory* FindHeroInventory(Engine::World& world);
// To be called only when there is a hero.
Inventory& GetHeroInventory(Engine::World& world);
// Whether the hero has enough for the price. What costs 0 is free, also for those who never had any.
bool CanPay(Engine::World& world, const ItemAmount& price);
// `token` is the name in the design data.
bool HasToken(Engine::World& world, std::string_view token);

}  // namespace Varnholt::Common

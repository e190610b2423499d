#include "App/Common/Items/InventoryUtils.h"

#include "App/Common/Components/Hero.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

Inventory* FindHeroInventory(Engine::World& world) {
  const C_Inventory* const held = world.Get<C_Inventory>(world.TrySingleEntity<C_HeroTag>());
  return held ? held->Inventory.get() : nullptr;
}

Inventory& GetHeroInventory(Engine::World& world) {
  return *world.At<C_Inventory>(world.SingleEntity<C_HeroTag>()).Inventory;
}

bool CanPay(Engine::World& world, const ItemAmount& price) {
  const bool isFree = price.Amount == 0 && price.ItemType != ItemType::None;
  return isFree || GetHeroInventory(world).HasItemAmount(price);
}

bool HasToken(Engine::World& world, std::string_view token) {
  return GetHeroInventory(world).HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(token));
}

}  // namespace Varnholt::Common

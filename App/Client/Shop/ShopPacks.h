#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Engine/Core/DateTime.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// An amount of an item, for one of three things: money, an ad, or items. Without any of them the pack is
// free.
struct ShopPack {
  std::string Id;
  Common::ItemAmount Goods;
  // So many percent more goods, this time.
  int PercentBonus = 0;

  std::string ProductId;
  bool IsForAd = false;
  // In UTC. Before this time no ad is shown for the pack.
  Engine::DateTime NextAd;
  Common::ItemAmount Price;
  // The pack could be bought only once, and has been.
  bool IsSold = false;

  bool IsForMoney() const { return !ProductId.empty(); }
  Common::ItemAmount GoodsWithBonus() const;
};

// How the shop sells a currency. There is one for each currency that comes in packs.
struct PackShop {
  Common::ItemType Currency;
  // The analytics know the ads for this currency by this name.
  std::string AdPlacement;
  // The packs as they are sold now. There are none of a currency that buys nothing more.
  std::vector<ShopPack> (*Packs)(Engine::World& world);
  // Called when the pack is paid for: asks the server for the goods, unless it grants them by itself, and
  // tells the analytics.
  void (*Deliver)(const ShopPack& pack);
};
// Whether the shop has any packs of it now.
bool IsSoldInPacks(Engine::World& world, Common::ItemType currency);
const PackShop& PackShopFor(Common::ItemType currency);

// The pack for money that covers the amount, or else the largest one. Null when none is sold for money.
const ShopPack* ChoosePack(const std::vector<ShopPack>& packs, int amount);

// Lets the player pay, and delivers. Then `bought` runs, if he has paid; the window may be gone by then. Who
// lacks the items is offered more of them.
void BuyPack(Engine::World& world, const PackShop& shop, const ShopPack& pack, std::function<void()> bought);

}  // namespace Varnholt::Client

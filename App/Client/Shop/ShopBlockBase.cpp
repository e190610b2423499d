#include "App/Client/Shop/ShopBlockBase.h"

#include "App/Client/Shop/ShopWindow.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Client {

DESCRIBE(ShopBlockBase, _type);

void ShopBlockBase::Open(Engine::World& world, ShopWindow& shop) {
  _world = world;
  _shop = shop;
  OnOpened();
}

void ShopBlockBase::Close() {
  Subscriptions.Clear();
  OnClosed();
}

}  // namespace Varnholt::Client

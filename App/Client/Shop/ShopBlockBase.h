#pragma once

#include "Configs/Shop/ShopConfig.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Varnholt::Client {

class ShopWindow;

// A part of the shop, such as the packs of coins or the deals of the day. Its prefab contains the prefab
// `ShopBlock` and stands in the list of ShopWindow.json; ShopConfig.ShopBlockOrder says where it is seen.
//
//   class ToolUpgradeShopBlockView final : public ShopBlockBase {
//    public:
//     static const Engine::Record& Description();
//
//    private:
//     void OnOpened() override;   // shows what is sold now, and listens through Subscriptions
//   };
//   DESCRIBE_COMPONENT_WITH(ToolUpgradeShopBlockView, .Inherits<ShopBlockBase>(), _cells);
class ShopBlockBase : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Common::ShopBlockType Type() const { return _type; }

  // Called when the shop opens.
  void Open(Engine::World& world, ShopWindow& shop);
  void Close();

 protected:
  virtual void OnOpened() = 0;
  virtual void OnClosed() {}

  Engine::World& GetWorld() const { return *_world; }
  ShopWindow& GetShop() const { return *_shop; }

  // What the block listens to while the shop is open.
  Engine::Subscriptions Subscriptions;

 private:
  Common::ShopBlockType _type = Common::ShopBlockType::None;
  Engine::Ref<Engine::World> _world;
  Engine::Ref<ShopWindow> _shop;
};

}  // namespace Varnholt::Client

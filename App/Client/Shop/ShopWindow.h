#pragma once

#include <map>
#include <vector>

#include "App/Client/Windows/WindowBase.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Shop/ShopConfig.h"
#include "Engine/Motion/Tween.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class ScrollView;
}

namespace Varnholt::Client {

class CurrencyPanel;
class ShopBlockBase;

struct ShopWindowData {
  // `None` stands for where the player last was.
  Common::ShopBlockType ScrollTo = Common::ShopBlockType::None;
};

// All that the player can buy, block by block. What each block sells is its own matter.
class ShopWindow final : public WindowWith<ShopWindowData> {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

  // Does nothing when there is no such block.
  void ScrollToBlock(Common::ShopBlockType type);

  // What was just bought flies from the object `from` to where it is kept, with up to so many pictures.
  void ShowPurchase(const Common::ItemAmount& bought, Engine::SceneObject& from, int iconCount);
  Engine::Tween ShowPurchase(const Common::ItemAmounts& bought, Engine::SceneObject& from);

 private:
  void OnOpened() override;
  void OnAppeared() override { ScrollToBlock(GetData().ScrollTo); }
  void OnClosed() override;
  void CollectBlocks();
  void OrderBlocks(const std::vector<Common::ShopBlockType>& order);

  Engine::Ref<Engine::ScrollView> _list;
  std::vector<Engine::Ref<CurrencyPanel>> _counters;
  float _scrollTime = 0.4f;

  std::map<Common::ShopBlockType, Engine::Ref<ShopBlockBase>> _blocks;
  Engine::Tween _scrolling;
  std::vector<Engine::Tween> _flights;
};

// A button that leads into the shop, to one of its blocks.
class ShopLink final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;

  Common::ShopBlockType _block = Common::ShopBlockType::None;
  Engine::Subscription _clicks;
};

}  // namespace Varnholt::Client

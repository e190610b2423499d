#pragma once

#include "App/Client/Shop/ShopBlockBase.h"
#include "Vocabulary/ItemType.h"

namespace Engine {
class SceneObject;
}

namespace Varnholt::Client {

class CellList;
class ShopPackView;

// Sells a currency by the pack, and is only there while there are packs. ShopPacks.cpp knows how each
// currency is sold.
class PackShopBlock : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 protected:
  explicit PackShopBlock(Common::ItemType currency) : _currency(currency) {}

 private:
  void OnOpened() override;
  void ShowPacks();
  void Buy(ShopPackView& view);
  int IconCount() const;

  Common::ItemType _currency;
  Engine::Ref<CellList> _packs;
  // Tells that the next purchase brings more.
  Engine::Ref<Engine::SceneObject> _bonusTitle;
};

class HardCurrencyShopBlockView final : public PackShopBlock {
 public:
  static const Engine::Record& Description();
  HardCurrencyShopBlockView() : PackShopBlock(Common::ItemType::HardCurrency) {}
};
class SkipitShopBlockView final : public PackShopBlock {
 public:
  static const Engine::Record& Description();
  SkipitShopBlockView() : PackShopBlock(Common::ItemType::Skipit) {}
};
class StyleTokensShopBlockView final : public PackShopBlock {
 public:
  static const Engine::Record& Description();
  StyleTokensShopBlockView() : PackShopBlock(Common::ItemType::StyleToken) {}
};

}  // namespace Varnholt::Client

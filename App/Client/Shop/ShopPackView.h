#pragma once

#include "App/Client/Shop/ShopPacks.h"
#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class PriceButtonView;
class PurchaseRealMoneyButton;

// A pack of the shop, as a card.
class ShopPackView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The player wants to buy the pack.
  Engine::Signal<> Chosen{"Pack chosen"};

  void SetData(const ShopPack& pack, bool isAffordable = true);
  const ShopPack& Pack() const { return _pack; }
  // Where bought goods start to fly.
  Engine::SceneObject& Icon() const;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void ShowAmount();
  void ShowPrice(bool isAffordable);

  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _amount, _amountWithoutBonus;
  Engine::Ref<PriceButtonView> _priceButton;
  Engine::Ref<PurchaseRealMoneyButton> _moneyButton;
  Engine::Ref<Engine::SceneObject> _sticker;
  Engine::Ref<Engine::Text> _stickerText;

  ShopPack _pack;
  Engine::Subscriptions _clicks;
};

}  // namespace Varnholt::Client

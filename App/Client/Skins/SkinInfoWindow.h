#pragma once

#include <vector>

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class RawImage;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct SkinConfig;
}

namespace Varnholt::Client {

class CellList;
class CurrencyPanel;
class PriceButtonView;
class PurchaseRealMoneyButton;

struct SkinInfoWindowData {
  const Common::SkinConfig* Skin = nullptr;
  // Off when the outfit is only shown because it comes with something else.
  bool IsShowButtons = true;
};

// The hero in another skin, what it does for him, and the one thing that the player can do about it.
class SkinInfoWindow final : public WindowWith<SkinInfoWindowData> {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void OnClosed() override;
  void ShowSkin();
  void ShowOffer();
  void ShowPrice();
  PurchaseRealMoneyButton* RealMoneyButton() const;
  void ShowRealPrice();

  void Wear();
  void Buy();
  void BuyForMoney();

  Engine::Ref<Engine::RawImage> _skinImage;
  Engine::Ref<Engine::Text> _rarityText, _skinNameText;
  Engine::Ref<CellList> _bonuses;
  Engine::Ref<Engine::SceneObject> _buttonsParent, _selected;
  Engine::Ref<Engine::Button> _selectButton;
  Engine::Ref<PriceButtonView> _pricedUnlockButton;
  // Mostly a PurchaseRealMoneyButton. A plain button shows the price as it was when the window opened.
  Engine::Ref<Engine::Button> _realPricePurchaseButton;
  Engine::Ref<Engine::Text> _realPriceValue;
  // Buttons that lead to where the skin comes from.
  Engine::Ref<Engine::Button> _dailyRewardButton, _subscriptionButton;
  // Counters of the currencies that skins are paid with.
  std::vector<Engine::Ref<CurrencyPanel>> _counters;
};

}  // namespace Varnholt::Client

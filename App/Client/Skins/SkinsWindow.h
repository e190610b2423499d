#pragma once

#include <vector>

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class Image;
class Slab;
class Text;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct C_Skins;
struct SkinConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class CellList;
class CurrencyPanel;

// The skins in the order of their cards, but for those of features to come and those without a model.
std::vector<const Common::SkinConfig*> FindKnownSkins(Engine::World& world);

// The card of a skin. It opens the window that tells more.
class UISkinView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::SkinConfig& skin, const Common::C_Skins& owned);

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _nameText;
  Engine::Ref<Engine::Image> _skinIcon;
  // Has the colour of the skin's rarity.
  Engine::Ref<Engine::Slab> _frame;
  Engine::Ref<Engine::SceneObject> _selectedArea, _priceArea, _realPriceArea, _dailyRewardArea, _vipCardArea;
  Engine::Ref<Engine::Text> _priceText, _realPriceValue;
  Engine::Ref<Engine::Image> _currencyIcon;
  Engine::Ref<CellList> _bonusIcons;

  const Common::SkinConfig* _skin = nullptr;
  // The store may tell it late.
  bool _isRealPriceMissing = false;
  Engine::Subscription _click;
};

// All skins that there are.
class SkinsWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void OnClosed() override;
  void ShowSkins();
  void ShowBonuses();

  // Counters of the currencies that skins are paid with.
  std::vector<Engine::Ref<CurrencyPanel>> _counters;
  Engine::Ref<CellList> _skins;
  Engine::Ref<Engine::Button> _skinBonusInfoButton;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Shop/ShopBlockBase.h"
#include "Configs/Shop/DailyDealItemContainer.h"

namespace Engine {
class Button;
class SceneObject;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_ShopDailyDeals;
}

namespace Varnholt::Client {

class CellList;
class PriceButtonView;
class ShopPackView;

// A deal of the day. A free one that nobody has taken yet is marked, once the player knows of them.
class DailyDealItemView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, const Common::DailyDealItemContainer& deal);
  ShopPackView& Pack() const { return *_pack; }

 private:
  void OnCreated() override;

  Engine::Ref<ShopPackView> _pack;
  Engine::Ref<Engine::SceneObject> _marker;
  // Tells what a key opens.
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Subscription _clicks;
};

// The deals of the day, and two ways to see other ones before tomorrow.
class DailyDealsShopBlock final : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnFrame() override;
  void ShowDeals();
  void ShowPaidRefresh();
  void Buy(size_t index);
  void RefreshForPrice();
  void RefreshForAd();
  const Common::C_ShopDailyDeals& Deals() const;

  Engine::Ref<CellList> _deals;
  Engine::Ref<Engine::Text> _timeLeft;
  Engine::Ref<PriceButtonView> _paidRefresh, _adRefresh;

  Engine::Subscriptions _buying;
};

}  // namespace Varnholt::Client

#pragma once

#include <map>

#include "Configs/Shop/OfferConfig.h"
#include "Engine/Core/Color.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class SceneObject;
class Slab;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;
class PurchaseRealMoneyButton;
class TimerPanelView;

// The offer's `own` picture, or else that of the first thing that the offer brings.
Engine::AssetRef<Engine::Sprite> GetOfferPicture(const Common::OfferConfig& offer,
                                                 const Engine::AssetRef<Engine::Sprite>& own);

// One thing that an offer brings. An outfit can be looked at.
class OfferRewardView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetReward(const Common::ItemAmountSerializable& reward);

 private:
  void OnCreated() override;

  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::Button> _infoButton;
  int _skinId = 0;
  Engine::Subscription _infoClicks;
};

// What a limited offer is called, brings and costs, and how long it lasts: a card of the shop, and all that a
// popup shows.
class OfferView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Shows an offer that is running, with the time that is left.
  void SetData(Engine::World& world, Engine::Entity offer);
  // Shows an offer without an end.
  void SetData(const Common::OfferConfig& offer);
  const Common::OfferConfig& Config() const { return *_config; }

  // What the player sees himself get for his money.
  const Common::ItemAmounts& Goods() const { return _goods; }

  PurchaseRealMoneyButton& BuyButton() const { return *_buyButton; }
  // Where bought rewards start to fly.
  Engine::SceneObject& Rewards() const;

 private:
  void OnFrame() override;
  void ShowRewards();

  Engine::Ref<Engine::Text> _name, _description;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Slab> _header;
  std::map<Common::ShopOfferStyleType, Engine::Color> _headerColors;
  Engine::Ref<TimerPanelView> _timer;
  // Only a card has `_bigRewards`, for the few things that most offers bring.
  Engine::Ref<CellList> _rewards, _bigRewards;
  Engine::Ref<PurchaseRealMoneyButton> _buyButton;
  Engine::Ref<Engine::SceneObject> _sticker;
  Engine::Ref<Engine::Text> _stickerText;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _offer;
  const Common::OfferConfig* _config = nullptr;
  Common::ItemAmounts _goods;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Shop/ShopBlockBase.h"

namespace Engine {
class Button;
class Image;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;
class GearChestPurchaseButtonsView;
class TutorialFingerView;

// A chest of gear, as a card that tells what may be in it.
class GearChestShopCellView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity chest);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void ShowChances();

  Engine::Ref<Engine::Button> _card;
  Engine::Ref<Engine::Image> _icon;
  // The chest's name in the colour of its rarity, and the best gear that it may hold.
  Engine::Ref<Engine::Text> _name, _description;
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Ref<GearChestPurchaseButtonsView> _buyButton;
  // How long until the chest is free.
  Engine::Ref<Engine::SceneObject> _timer;
  Engine::Ref<Engine::Text> _timerText;
  Engine::Ref<TutorialFingerView> _tutorialFinger;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _chest;
  Engine::Subscriptions _clicks;
};

class GearChestsShopBlockView final : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<CellList> _chests;
};

}  // namespace Varnholt::Client

#pragma once

#include <map>

#include "App/Client/Windows/WindowBase.h"
#include "Configs/Bonuses/TieredBonusType.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;
class PriceButtonView;
class ResourceItemView;

// One lasting bonus: what its next tier gives and costs, or, at the last one, what it gives.
class TimeRiftBonusCell final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Common::TieredBonusType family, int tier);
  // The button is green while the hero has enough shards.
  void ShowPrice();

 private:
  void OnCreated() override;
  void Upgrade();

  Engine::Ref<Engine::Image> _bonusIcon;
  Engine::Ref<Engine::Text> _bonusName, _bonusDescription;
  Engine::Ref<PriceButtonView> _upgradeButton;
  Engine::Ref<Engine::SceneObject> _upgradeMaxLabel;

  Engine::Ref<Engine::World> _world;
  Common::TieredBonusType _family{};
  int _tier = 0;
  Engine::Subscription _clicked;
};

// Lasting bonuses for rift shards.
class TimeRiftBonusesPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  std::map<Common::TieredBonusType, int> TiersForSale() const;
  void ShowBonuses();
  void ShowPrices();

  Engine::Ref<ResourceItemView> _shardCounter;
  Engine::Ref<CellList> _bonuses;
};

}  // namespace Varnholt::Client

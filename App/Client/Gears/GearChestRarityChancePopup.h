#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Configs/Items/RarityType.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Button;
class Image;
class ScrollView;
class Slab;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct RarityWeight;
}

namespace Varnholt::Client {

class CellList;
class GearChestPurchaseButtonsView;

// A gear, and how likely it is among those of its rarity.
class GearChestRarityChanceGroupItemView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Common::GearType gear, Common::RarityType rarity, float chance);

 private:
  Engine::Ref<Engine::Slab> _background;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _chance;
};

// How likely a rarity is, and all gears that there are of it.
class GearChestRarityChanceGroupView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, const Common::RarityWeight& chance);

 private:
  void OnCreated() override;

  Engine::Ref<Engine::Text> _title;
  // Tells that each gear comes only once. Seen for legendary gears only.
  Engine::Ref<Engine::SceneObject> _description;
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Ref<CellList> _gears;
  Engine::Subscription _clicks;
};

struct GearChestRarityChancePopupData {
  // An entity with a C_GearChestConfig.
  Engine::Entity Chest;
};

// What a chest of gear may hold. The chest can also be opened from here.
class GearChestRarityChancePopup final : public WindowWith<GearChestRarityChancePopupData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<Engine::Text> _chestName;
  Engine::Ref<Engine::Image> _chestIcon;
  Engine::Ref<CellList> _groups;
  Engine::Ref<Engine::ScrollView> _list;
  Engine::Ref<GearChestPurchaseButtonsView> _purchaseButtons;
};

}  // namespace Varnholt::Client

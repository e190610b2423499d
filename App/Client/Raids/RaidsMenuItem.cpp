#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The button of the raids. It is there once the player has raids, with a badge while the hero has the fuel
// that they cost.
class RaidsMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    Subscriptions += ServicesOf(world).Need<ChangesManager>().Subscribe<C_RaidsFeatureData>(
        world.SingleEntity<C_RaidTag>(),
        [this, &world] { SetShown(world.Single<C_RaidsFeatureData>().IsEnabled); });
    const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
    if (config.FeaturesConfig.RaidsConfig.StartPrice.ItemType != ItemType::Fuel) return SetBadge(false);
    Inventory& owned = GetHeroInventory(world);
    SetBadge(owned.GetItemAmount(ItemType::Fuel));
    Subscriptions += owned.OnItemChange.Subscribe([this](ItemType type, int amount) {
      if (type == ItemType::Fuel) SetBadge(amount);
    });
  }
};

DESCRIBE_COMPONENT_WITH(RaidsMenuItem, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client

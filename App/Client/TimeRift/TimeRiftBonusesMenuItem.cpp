/*
 * Drives one menu button from two sources: changes of the time rift's data and changes of the
 * hero's items. A change of the rift decides whether the button is shown and then renews its
 * badge, while a change of the shard count renews the badge alone. Both ways end in the same
 * check, which reads the tiers and the shards afresh, so no result has to be kept in step here.
 */
#include <algorithm>

#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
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

// The button of the lasting bonuses. It is there once the time rift is, if that sells any, and calls for
// attention while the hero's shards pay for a next tier.
class TimeRiftBonusesMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    Subscriptions += ServicesOf(world).Need<ChangesManager>().Subscribe<C_TimeRiftFeatureData>(
        world.SingleEntity<C_TimeRiftTag>(), [this, &world] {
          SetShown(world.Single<C_TimeRiftFeatureData>().IsEnabled &&
                   !Config(world).TieredBonusPriceConfigs.empty());
          CallAttention(world);
        });
    Subscriptions += GetHeroInventory(world).OnItemChange.Subscribe([this, &world](ItemType type, int) {
      if (type == ItemType::RiftShard) CallAttention(world);
    });
  }

  static const TimeRiftConfig& Config(Engine::World& world) {
    return ServicesOf(world).Need<ConfigManager>().GetGameConfig().FeaturesConfig.TimeRiftConfig;
  }

  void CallAttention(Engine::World& world) {
    const int shards = GetHeroInventory(world).GetItemAmount(ItemType::RiftShard);
    // The price is that of the tier after the one held: a bonus at tier 2 is measured by the price
    // of tier 3. The item is compared as well as the amount, so a price in anything but shards
    // never lights the badge, even if its amount is 0.
    const auto isAffordable = [&](const std::pair<const TieredBonusType, int>& bonus) {
      const ItemAmountSerializable price = Config(world).GetPriceFor(bonus.first, bonus.second + 1);
      return price.ItemType == ItemType::RiftShard && price.Amount <= shards;
    };
    // One affordable bonus is enough. With no tiers at all this is false, which turns the badge
    // and the shaking off again.
    const bool canUpgrade =
        std::ranges::any_of(world.Single<C_TimeRiftFeatureData>().CurrentBonusTiers, isAffordable);
    SetBadge(canUpgrade);
    SetShaking(canUpgrade);
  }
};

DESCRIBE_COMPONENT_WITH(TimeRiftBonusesMenuItem, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client

/*
 * Opens gear chests and holds the draws that decide what is in them. A request leads to the
 * chest's entity, then a rarity is drawn from the chest's weights and a gear from those the hero
 * can get in that rarity. Only after that is the chest paid for, with a key, hard currency or a
 * finished wait. The gear is then given to the hero and reported to the client.
 */
#include "App/Server/Shop/GearChestShop.h"

#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Shop/GearChances.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;
using Engine::Entity;

// Adds up the shares until the sum passes `chance`. With shares of 0.7, 0.2 and 0.1, a chance of
// 0.75 is not passed by 0.7 but by 0.9, so the second rarity is drawn. Without weights the result
// is Common.
RarityType DrawRarity(const std::vector<RarityWeight>& weights, float chance) {
  float reached = 0;
  RarityType drawn = RarityType::Common;
  for (const RarityWeight& share : GetRarityChances(weights)) {
    // A `chance` of 1 goes past all shares: then the last rarity that can come is drawn.
    drawn = share.Rarity;
    reached += share.Weight;
    if (reached > chance) break;
  }
  return drawn;
}

// Works like DrawRarity, but the shares depend on the hero's inventory and gears without a share
// are skipped. Since those never reach the comparison, a `chance` of 0 gives the first gear that
// can come. The result is None if no gear has a share, and callers have to check for it.
GearType DrawGear(const GearsConfig& gears, const Inventory& hero, RarityType rarity, float chance) {
  float reached = 0;
  GearType drawn = GearType::None;
  for (const GearConfig& gear : gears.Gears) {
    const float share = GetItemChance(hero, gear.GearType, rarity, gears);
    // Rounding may leave the sum of all shares a little short of 1: then the last gear that can come is
    // drawn.
    if (share <= 0) continue;
    drawn = gear.GearType;
    reached += share;
    if (reached >= chance) break;
  }
  return drawn;
}

namespace {

constexpr std::string_view ChestShopTag = "Server Make Gear chest open";

class S_ShopOpenGearChest final : public S_MessageBase {
  void OnCreate() override { On(&S_ShopOpenGearChest::Open); }

  void Open(const ShopGearChestPurchaseNetworkMessage& request) {
    const Entity chest = FindChest(request.Id);
    if (!chest) return EngineLoggerUtils::Error(ChestShopTag, "No such gear config id: {}", request.Id);
    const GearChestConfig& config = *GetWorld().At<C_GearChestConfig>(chest).GearChestConfig;
    const GearsConfig& gears = Service<ConfigManager>().GetGameConfig().GearsConfig;
    auto& random = Service<Engine::Random>();
    // Two separate random values, so that the rarity does not influence which gear is picked
    // within it.
    const RarityType rarity = DrawRarity(config.RarityWeights, random.Value());
    const GearType gear = DrawGear(gears, GetHeroInventory(GetWorld()), rarity, random.Value());
    // Checked before Pay, so that the hero loses no key, currency or free opening for a chest that
    // has nothing for him.
    if (gear == GearType::None)
      return EngineLoggerUtils::Error(ChestShopTag, "There is no gear for chest {}", request.Id);
    if (!Pay(chest, config, request.OpenWayType)) return;
    // A gear's value in GearType is used as its value in ItemType too, so the two enums have to
    // stay in step.
    const ItemType item = static_cast<ItemType>(gear);
    Service<ServerTransactionManager>().ApplyTransactionImmediate(
        Transaction::Gain({item, 1, static_cast<int>(rarity)}));
    Send(ShopGearChestOpenCompleteNetworkMessage{.ChestConfigId = request.Id,
                                                 .ItemType = item,
                                                 .ItemRarity = rarity,
                                                 .OpenWayType = request.OpenWayType});
  }

  // An empty entity means that no chest has this id, and Open tests for that.
  Entity FindChest(int id) {
    for (auto [chest, config] : GetWorld().Query<const C_GearChestConfig>()) {
      if (config.GearChestConfig->Id == id) return chest;
    }
    return {};
  }

  // True means that the price has been taken or the free wait begun anew, so the caller must hand
  // over the gear. None and a chest without a valid hard currency price leave the switch and end
  // in false.
  bool Pay(Entity chest, const GearChestConfig& config, GearChestOpenWayType way) {
    switch (way) {
      case GearChestOpenWayType::None: break;
      case GearChestOpenWayType::Keys: return Take({config.KeyType, 1});
      case GearChestOpenWayType::Free: return WaitAnew(chest, config);
      case GearChestOpenWayType::Hard:
        if (config.HardCurrencyPrice > 0 && config.HardCurrencyType != ItemType::None)
          return Take({config.HardCurrencyType, config.HardCurrencyPrice});
        EngineLoggerUtils::Error(ChestShopTag, "Gear Config {} price mismatch: incorrect config data",
                                 config.Id);
    }
    return false;
  }

  bool Take(const ItemAmount& price) { return Service<ServerTransactionManager>().Take({price}); }

  // Begins the wait for the next free chest. False as long as the last wait is not over.
  bool WaitAnew(Entity chest, const GearChestConfig& config) {
    C_Cooldown* const wait = GetWorld().Get<C_Cooldown>(chest);
    if (!wait || config.FreeTimerSeconds <= 0) {
      EngineLoggerUtils::Warning(ChestShopTag, "Gear Config {} incorrect timer ", config.Id);
      return false;
    }
    const Engine::DateTime now = GetClock().UtcNow();
    // The length comes from the running wait, so a changed config counts from the next one on. A
    // wait of 3600 seconds from 10:00 refuses at 10:59 and is over at exactly 11:00.
    if (now < wait->StartTime.AddSeconds(wait->DurationInSeconds)) return false;
    *wait = {.StartTime = now, .DurationInSeconds = static_cast<float>(config.FreeTimerSeconds)};
    GetWorld().Enable<C_Cooldown>(chest);
    // Without this save, the new wait would be lost with the session and the old one would count
    // again.
    Service<IStorageManager>().SaveData(chest);
    return true;
  }
};

}  // namespace

void AddGearChestShop(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ShopOpenGearChest>(world);
}

}  // namespace Varnholt::Server

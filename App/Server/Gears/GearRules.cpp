#include "App/Server/Gears/GearRules.h"

#include "App/Common/Components/Hero.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Gears/EquipmentManager.h"
#include "App/Server/Gears/GearManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Engine::EnumName;

constexpr int MergedCount = 3;

ItemAmount ItemOf(const EquippedGear& gear, int count) {
  return {static_cast<ItemType>(gear.Type), count, static_cast<int>(gear.Rarity)};
}

// What the rules of gear ask for and do.
class GearSystem : public S_MessageBase {
 protected:
  const GearsConfig& Config() const { return Service<ConfigManager>().GetGameConfig().GearsConfig; }
  int CountOf(const EquippedGear& gear) const {
    const ItemAmount one = ItemOf(gear, 1);
    return GetHeroInventory(GetWorld()).GetTieredStackableItemAmount(one.ItemType, one.Data);
  }
  // Null when the hero does not wear this gear.
  const GearConfig* FindWorn(const EquippedGear& gear) const {
    const GearConfig* const config = Config().GetGear(gear.Type);
    if (!config) return nullptr;
    const EquippedGear* const worn = GetWorld()
                                         .At<C_EquipmentInventory>(GetWorld().SingleEntity<C_HeroTag>())
                                         .EquipmentInventory->In(config->EquipType);
    return worn && *worn == gear ? config : nullptr;
  }
  // The player makes this change himself, so it is no news to him.
  void KeepQuietAbout(const EquippedGear& gear) { Service<GearManager>().AddGearToNotificationIgnore(gear); }
};

class S_GearMerge final : public GearSystem {
  void OnCreate() override { On(&S_GearMerge::Merge); }

  void Merge(const GearMergeRequestNetworkMessage& request) {
    const EquippedGear source{request.GearType, request.RarityType};
    if (source.Rarity >= RarityType::Legendary) {
      return EngineLoggerUtils::Error(Name(), "Cant merge legendary items");
    }
    auto& trades = Service<ServerTransactionManager>();
    const ItemAmount price = ItemOf(source, MergedCount);
    if (!trades.CanTake({price})) {
      return EngineLoggerUtils::Error(Name(), "Not enough source items {} of {} rarity {}/{}",
                                      EnumName(source.Type), EnumName(source.Rarity), CountOf(source),
                                      MergedCount);
    }
    const EquippedGear result{source.Type, static_cast<RarityType>(static_cast<int>(source.Rarity) + 1)};
    const GearConfig* const worn = FindWorn(source);
    if (worn) Service<EquipmentManager>().TakeOff(worn->EquipType);
    KeepQuietAbout(source);
    KeepQuietAbout(result);
    trades.Sell(ItemOf(result, 1), price);
    if (worn) Service<EquipmentManager>().PutOn(worn->EquipType, result);
    Send(GearMergeSuccessNetworkMessage{source.Type, source.Rarity});
  }
};

class S_ServerGearGeneral final : public GearSystem {
  void OnCreate() override { On(&S_ServerGearGeneral::Follow); }

  void Follow(const NewGearsAvailableStatusNetworkMessage& status) {
    Service<GearManager>().SetNewGearsAvailable(status.NewGearsAvailableStatus);
  }
};

class S_GearDismantle final : public GearSystem {
  void OnCreate() override { On(&S_GearDismantle::Dismantle); }

  void Dismantle(const DismantleGearRequestNetworkMessage& request) {
    constexpr std::string_view tag = "Gear dismantle ";
    const EquippedGear gear{request.GearType, request.Rarity};
    const std::vector<int>& rewards = Config().DismantleRewards;
    const auto rarity = static_cast<size_t>(gear.Rarity);
    if (rarity >= rewards.size()) {
      return EngineLoggerUtils::Error(tag, "rarity {} out of reward config range", rarity);
    }
    auto& trades = Service<ServerTransactionManager>();
    if (!trades.CanTake({ItemOf(gear, 1)})) {
      return EngineLoggerUtils::Error(tag, "not enough of type : {} rarity : {}", EnumName(gear.Type),
                                      EnumName(gear.Rarity));
    }
    const GearConfig* const worn = FindWorn(gear);
    if (worn && (request.IsEquipSlot || CountOf(gear) == 1))
      Service<EquipmentManager>().TakeOff(worn->EquipType);
    KeepQuietAbout(gear);
    trades.Sell({ItemType::HardCurrency, rewards[rarity]}, ItemOf(gear, 1));
  }
};

class S_ServerHeroEquipment final : public GearSystem {
  void OnCreate() override {
    On(&S_ServerHeroEquipment::PutOn);
    On(&S_ServerHeroEquipment::TakeOff);
  }

  void PutOn(const PutOnEquipmentRequestNetworkMessage& request) {
    const EquippedGear gear{request.GearType, request.RarityType};
    const GearConfig* const config = Config().GetGear(gear.Type);
    if (!config || config->EquipType != request.EquipType || CountOf(gear) < 1) {
      return EngineLoggerUtils::Error(Name(), "The hero cannot wear {} of rarity {} as {}",
                                      EnumName(gear.Type), EnumName(gear.Rarity),
                                      EnumName(request.EquipType));
    }
    Service<EquipmentManager>().PutOn(request.EquipType, gear);
  }
  void TakeOff(const TakeOffEquipmentRequestNetworkMessage& request) {
    Service<EquipmentManager>().TakeOff(request.EquipType);
  }
};

}  // namespace

void AddGearRules(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_GearMerge, S_ServerGearGeneral, S_GearDismantle, S_ServerHeroEquipment>(world);
}

}  // namespace Varnholt::Server

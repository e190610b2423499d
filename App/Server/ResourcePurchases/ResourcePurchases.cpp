#include "App/Server/ResourcePurchases/ResourcePurchases.h"

#include <set>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Chests/MapChestConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Engine::Entity;

constexpr std::string_view PurchaseTag = "Server Make Resource Purchase";

class S_ServerMakeResourcePurchase final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerMakeResourcePurchase::Handle); }

  void OnUpdate() override {
    HandleMessages();
    _usedChestsIds.clear();
    CloseNeedlessChests();
  }

  // Nobody shall pay for what he has. A quest that leads to the chest counts it as visited.
  void CloseNeedlessChests() {
    for (auto [chest, id] : GetWorld()
                                .Query<const C_EntityId>()
                                .With<C_ChestConfig, C_EntityIdCleanupTag, C_LockableShowState_Shown>()) {
      if (!IsResting(chest) && IsNeedless(chest)) OpenChest(chest, id.EntityId);
    }
  }
  bool IsNeedless(Entity chest) {
    return !IsOfUse(GetWorld(), GetWorld().At<C_ResourcePurchasing>(chest).PurchaseByAds);
  }

  void Handle(const RequestResourcePurchaseNetworkMessage& request) {
    if (request.Source == PurchasedResourceSource::None) {
      return EngineLoggerUtils::Error(PurchaseTag, "Try purchase from None source");
    }
    const Entity seller = Service<EntityRegistry>().GetEntity(request.EntityId);
    if (!request.IsUseHardCurrency && IsSoldOut(seller, request.EntityId)) {
      // The hero has paid for the chest because the ad was late. He still gets what he has watched it for.
      Service<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(request.PromisedByAd));
      return;
    }
    if (!seller) {
      return EngineLoggerUtils::Error(PurchaseTag, "Cannot find purchase source entity with id {}",
                                      request.EntityId);
    }
    if (!IsOfKind(seller, request.Source)) {
      return EngineLoggerUtils::Error(PurchaseTag, "Source entity '{}' is not {}", GetWorld().NameOf(seller),
                                      Engine::EnumName(request.Source));
    }
    const bool isChest = request.Source == PurchasedResourceSource::Chest;
    if (isChest && !CanOpen(seller, request.EntityId)) return;
    if (isChest && IsNeedless(seller)) return;
    const std::optional<ItemAmount> reward = Sell(seller, request);
    if (!reward) return;
    if (isChest) OpenChest(seller, request.EntityId);
    Send(ResponseResourcesPurchaseNetworkMessage{.EntityId = request.EntityId,
                                                 .IsUseHardCurrency = request.IsUseHardCurrency,
                                                 .Source = request.Source,
                                                 .PurchasedResource = reward->ItemType,
                                                 .Amount = reward->Amount});
  }

  bool IsOfKind(Entity seller, PurchasedResourceSource kind) {
    switch (kind) {
      case PurchasedResourceSource::None: return false;
      case PurchasedResourceSource::Chest: return GetWorld().Has<C_ChestTag>(seller);
      case PurchasedResourceSource::Converter: return GetWorld().Has<C_ConverterTag>(seller);
      case PurchasedResourceSource::Workbench: return GetWorld().Has<C_WorkbenchTag>(seller);
    }
    return false;
  }

  bool IsResting(Entity chest) {
    return GetWorld().IsEnabled<C_Cooldown>(chest) &&
           GetWorld().At<C_Cooldown>(chest).State != ProcessState::JustFinished;
  }
  // What is gone for good has lost its number.
  bool IsSoldOut(Entity seller, int id) {
    return !seller || _usedChestsIds.contains(id) || IsResting(seller);
  }

  bool CanOpen(Entity chest, int id) {
    if (!_usedChestsIds.insert(id).second) {
      EngineLoggerUtils::Error(PurchaseTag, "Try use chest with id {} twice", id);
      return false;
    }
    if (IsResting(chest)) {
      EngineLoggerUtils::Error(PurchaseTag, "Try use chest with id {} which on cooldown", id);
      return false;
    }
    return true;
  }

  // Price and reward change hands together, or not at all.
  std::optional<ItemAmount> Sell(Entity seller, const RequestResourcePurchaseNetworkMessage& request) {
    const C_ResourcePurchasing& offer = GetWorld().At<C_ResourcePurchasing>(seller);
    const bool isPaid = request.IsUseHardCurrency;
    const ItemAmount reward = isPaid ? offer.PurchaseByHardCurrency : request.PromisedByAd;
    const ItemAmount seen = ExchangeOwnedSkin(GetWorld(), reward);
    if (reward.ItemType == ItemType::None) {
      EngineLoggerUtils::Error(PurchaseTag, "{} resource for {} is None", isPaid ? "Hard currency" : "Ads",
                               GetWorld().NameOf(seller));
      return {};
    }
    auto& trades = Service<ServerTransactionManager>();
    if (isPaid ? trades.Sell(reward, offer.Price)
               : trades.ApplyTransactionImmediate(Transaction::Gain(reward)))
      return seen;
    EngineLoggerUtils::Warning(PurchaseTag, "Player doesn't have enough hard currency");
    Send(NotEnoughHardCurrencyMessage{});
    return {};
  }

  void OpenChest(Entity chest, int id) {
    const MapChestConfig& config = *GetWorld().At<C_ChestConfig>(chest).Config;
    ChestEntityChangeNetworkMessage change{.EntityId = id, .IsNeedRemove = !config.IsRepeatable};
    if (config.IsRepeatable) {
      change.StartTimeCooldown = GetClock().UtcNow();
      GetWorld().At<C_Cooldown>(chest) = {.StartTime = change.StartTimeCooldown,
                                          .DurationInSeconds = config.CooldownInSeconds};
      GetWorld().Enable<C_Cooldown>(chest);
    } else {
      // An empty chest gives back its number, so nobody can address it any more. Its record tells the next
      // start.
      GetWorld().Remove<C_EntityIdCleanupTag>(chest);
      LeaveHex(GetWorld(), chest);
    }
    Send(change);
    Service<IStorageManager>().SaveData(chest);
  }

  // Chests that were used in this update.
  std::set<int> _usedChestsIds;
};

}  // namespace

void AddResourcePurchases(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerMakeResourcePurchase>(world);
}

}  // namespace Varnholt::Server

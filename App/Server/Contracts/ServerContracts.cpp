#include "App/Server/Contracts/ServerContracts.h"

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Engine::Entity;

bool IsTool(ItemType type) {
  return StaticCaches::IsItem(StaticCaches::ToolItems, type);
}

class S_ServerContractProvider final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerContractProvider::TakeOrder); }

  void OnUpdate() override {
    HandleMessages();
    const Engine::DateTime now = GetClock().UtcNow();
    for (auto [provider, contract, process] :
         GetWorld().Query<const C_CurrentContract, const C_ContractProcess>().With<C_ContractProvider>()) {
      if (process.Time + contract.Config->ContractDurationTimeSpan() < now) Complete(provider);
    }
    for (auto [workbench] : GetWorld().Query<>().With<C_WorkbenchTag>().Disabled<C_ContractProcess>()) {
      OfferNextTool(workbench);
    }
    for (auto [provider] : GetWorld()
                               .Query<>()
                               .With<C_ContractProvider, C_ContractProcessAvailableTag>()
                               .Disabled<C_ContractProcess>()) {
      if (CanGoOn(provider)) TryStart(provider);
    }
  }

  void TakeOrder(const ContractStartRequestNetworkMessage& request) {
    const int id = request.ContractProviderEntityId;
    const Entity provider = Service<EntityRegistry>().GetEntity(id);
    if (!provider) {
      EngineLoggerUtils::Error(Name(), "Start contract request for entity={}. Entity was not found", id);
      return;
    }
    if (!GetWorld().Has<C_ContractProcessAvailableTag>(provider)) {
      EngineLoggerUtils::Error(
          Name(), "Start contract request for entity={}. Entity is not active contract provider", id);
      return;
    }
    const C_CurrentContract contract = GetWorld().At<C_CurrentContract>(provider);
    // Only what is made again and again can be ordered ahead.
    const bool canQueue = KindOf(provider) == ContractKind::Single;
    if (!canQueue && GetWorld().IsEnabled<C_ContractProcess>(provider)) {
      EngineLoggerUtils::Error(Name(),
                               "Client requested start contract id={} in buildingId={}, but on this building "
                               "a contract already started, actualContractId={}",
                               request.ContractIdx, id, contract.Idx);
      return;
    }
    if (contract.Idx != request.ContractIdx) {
      EngineLoggerUtils::Error(Name(), "Client try start not actual contract (id={}, actualId={})",
                               request.ContractIdx, contract.Idx);
      return;
    }
    const int possible = CountPossibleOrders(GetWorld(), *contract.Config);
    const int count = request.ContractsAmount;
    if (!IsOfUse(GetWorld(), ToRewardItem(contract.Config->Reward)) ||
        contract.Config->Requirements.empty() || count < 1 ||
        count > (canQueue ? possible : std::min(possible, 1)))
      return;
    if (Service<ServerTransactionManager>().Take(GetContractCost(*contract.Config, count), id))
      TryStart(provider);
  }

  // Starts the contract with what has been paid in.
  void TryStart(Entity provider) {
    if (GetWorld().IsEnabled<C_ContractProcess>(provider) || !CanStart(provider)) return;
    const Engine::DateTime time = GetClock().UtcNow();
    const C_CurrentContract& contract = GetWorld().At<C_CurrentContract>(provider);
    UseUp(provider, GetContractCost(*contract.Config, 1));
    GetWorld().At<C_ContractProcess>(provider) = {ProcessState::InProcess, time};
    GetWorld().Enable<C_ContractProcess>(provider);
    Tell(provider, ContractStartNetworkMessage{IdOf(provider), contract.Idx, time});
    Service<IStorageManager>().SaveData(provider);
  }

  bool CanStart(Entity provider) const {
    return AreRequirementsFulfilled(
        GetWorld(),
        GetRequirementsFromConfig(GetWorld().At<C_CurrentContract>(provider).Config->Requirements),
        &InventoryOf(provider));
  }

  // Whether the next repetition can be paid from the workshop's stock. A free contract waits for the next
  // order.
  bool CanGoOn(Entity provider) const {
    return !GetContractCost(*GetWorld().At<C_CurrentContract>(provider).Config, 1).empty() &&
           CanStart(provider);
  }

  void Complete(Entity provider) {
    const C_CurrentContract contract = GetWorld().At<C_CurrentContract>(provider);
    const ContractKind kind = KindOf(provider);
    const int repetitions = kind == ContractKind::Single ? CountFinished(provider) : 1;
    UseUp(provider, GetContractCost(*contract.Config, repetitions - 1));

    GetWorld().At<C_ContractProcess>(provider).Time = {};
    GetWorld().Enable<C_ContractProcess>(provider, false);
    if (GetWorld().Has<C_WasCompletedContracts>(provider)) {
      GetWorld().Enable<C_WasCompletedContracts>(provider);
    }
    const bool isLast = kind != ContractKind::Single || !CanGoOn(provider);
    Tell(provider, ContractFinishNetworkMessage{IdOf(provider), contract.Idx, isLast});
    const ItemAmount reward = ToRewardItem(contract.Config->Reward);
    if (IsOfUse(GetWorld(), reward)) {
      Service<ServerTransactionManager>().ApplyTransactionImmediate(
          Transaction::Gain(HasCount(reward.ItemType) ? reward.Times(repetitions) : reward));
      if (IsTool(reward.ItemType))
        Send(OrderedToolNetworkMessage{static_cast<ToolType>(reward.ItemType), reward.Amount});
    }
    PrepareNext(provider, contract);
    Service<IStorageManager>().SaveData(provider);
  }

  // How many contracts have ended since the last look. While the game was closed there was time for several,
  // as far as the stock went.
  int CountFinished(Entity provider) const {
    const ContractConfig& contract = *GetWorld().At<C_CurrentContract>(provider).Config;
    const double elapsed = (GetClock().UtcNow() - GetWorld().At<C_ContractProcess>(provider).Time).Seconds();
    const double more = std::floor(elapsed / contract.Duration) - 1;
    const int stock = CanGoOn(provider) ? CountAffordableContracts(contract, InventoryOf(provider)) : 0;
    return 1 + static_cast<int>(std::clamp<double>(more, 0, stock));
  }

  void PrepareNext(Entity provider, const C_CurrentContract& finished) {
    Engine::World& world = GetWorld();
    switch (KindOf(provider)) {
      case ContractKind::Single:
        if (CanGoOn(provider)) TryStart(provider);
        break;
      case ContractKind::TierSequence:
        world.At<C_LastFinishedContract>(provider).Idx = finished.Idx;
        if (!IsTool(finished.Config->Reward.ItemType)) Offer(provider, finished.Idx + 1);
        break;
      case ContractKind::OneTime:
        world.Remove<C_CurrentContract>(provider);
        world.Remove<C_ContractProvider>(provider);
        world.Remove<C_ContractProcessAvailableTag>(provider);
        break;
    }
  }

  // The hero may also have got a better tool elsewhere.
  void OfferNextTool(Entity workbench) {
    const WorkbenchTypeConfig& type = *GetWorld().At<C_WorkbenchTypeConfig>(workbench).TypeConfig;
    if (!IsTool(GetWorld().At<C_CurrentContract>(workbench).Config->Reward.ItemType)) return;
    const int tier = GetHeroInventory(GetWorld()).GetLastObtainedItemTier(ToItemType(type.ToolType));
    // The last contract stays, but the client has to hear that it is of no more use.
    const int known = std::exchange(_heroTiers.try_emplace(workbench, tier).first->second, tier);
    Offer(workbench, type.GetContractForRewardTierOrLast(tier + 1), tier != known);
  }

  void Offer(Entity provider, int index, bool isNews = false) {
    const auto& contracts = GetWorld().At<C_Contracts>(provider).Configs;
    C_CurrentContract& current = GetWorld().At<C_CurrentContract>(provider);
    if ((index == current.Idx && !isNews) || index >= static_cast<int>(contracts.size())) return;
    current = {contracts[static_cast<size_t>(index)], index};
    Tell(provider, ContractSwitchNetworkMessage{IdOf(provider), index});
    Service<IStorageManager>().SaveData(provider);
  }

  void UseUp(Entity provider, const std::vector<ItemAmount>& items) {
    for (const ItemAmount& item : items) {
      if (item.Amount == 0) continue;
      Service<ServerTransactionManager>().ApplyTransactionImmediate(
          {item, IdOf(provider), EntityRegistry::GodEntityId}, IsOnOtherMap(provider));
    }
  }

  // The client does not know the workshops of other maps.
  template <Message T>
  void Tell(Entity provider, T message) {
    if (!IsOnOtherMap(provider)) Send(std::move(message));
  }
  ContractKind KindOf(Entity provider) const {
    return GetWorld().At<C_ContractProvider>(provider).ContractKind;
  }
  const Inventory& InventoryOf(Entity provider) const {
    return *GetWorld().At<C_Inventory>(provider).Inventory;
  }
  int IdOf(Entity provider) const { return GetWorld().At<C_EntityId>(provider).EntityId; }
  bool IsOnOtherMap(Entity provider) const {
    return GetWorld().Has<C_ContractProcessFromOtherMapTag>(provider);
  }

  // The tier that the hero had of each workbench's tool at the last look.
  std::map<Entity, int> _heroTiers;
};

}  // namespace

void AddContracts(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerContractProvider>(world);
}

}  // namespace Varnholt::Server

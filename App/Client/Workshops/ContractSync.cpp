#include "App/Client/Workshops/ContractSync.h"

#include "App/Client/ScreenNotifications/NotificationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Contracts/ContractProviderConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

class S_ClientContractProvider final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientContractProvider::Start);
    On(&S_ClientContractProvider::Finish);
    On(&S_ClientContractProvider::Switch);
    On(&S_ClientContractProvider::TakeOrderedTool);
  }

  void Start(const ContractStartNetworkMessage& message) {
    const Entity provider = Find(message.EntityId);
    if (!provider) return;
    GetWorld().At<C_ContractProcess>(provider) = {ProcessState::InProcess, message.Time};
    SwitchOnAndTell<C_ContractProcess>(provider, true);
  }

  void Switch(const ContractSwitchNetworkMessage& message) {
    const Entity provider = Find(message.EntityId);
    if (!provider) return;
    const auto& contracts = GetWorld().At<C_Contracts>(provider).Configs;
    GetWorld().At<C_CurrentContract>(provider) = {contracts.at(message.ContractIdx), message.ContractIdx};
    Service<ChangesManager>().AppendChanges<C_CurrentContract>(provider);
  }

  void Finish(const ContractFinishNetworkMessage& message) {
    const Entity provider = Find(message.EntityId);
    if (!provider) return;
    Engine::World& world = GetWorld();
    SwitchOnAndTell<C_ContractProcess>(provider, false);
    const ItemAmountSerializable& reward = world.At<C_CurrentContract>(provider).Config->Reward;
    ReportKey(provider, reward.ItemType);
    if (world.Has<C_WasCompletedContracts>(provider)) {
      SwitchOnAndTell<C_WasCompletedContracts>(provider, true);
      // A trader who trades only once sends the hero away.
      if (world.At<C_ContractProvider>(provider).ContractKind == ContractKind::OneTime)
        SwitchOnAndTell<CS_InteractableColliders>(provider, false);
    }
    if (world.Has<C_WorkbenchTag>(provider))
      world.At<C_LastFinishedContract>(provider).Idx = message.ContractIdx;
  }

  void TakeOrderedTool(const OrderedToolNetworkMessage& message) {
    Service<NotificationManager>().AddNotificationRequest({message.Tool, message.Tier});
    Service<AnalyticsController>().SendEvent(
        ToolUpgradeEventParamContainer{.ToolType = message.Tool, .ToolTier = message.Tier + 1});
  }

  void ReportKey(Entity provider, ItemType reward) {
    const auto* const config = GetWorld().Get<C_ContractProviderConfig>(provider);
    if (!config || !StaticCaches::IsItem(StaticCaches::ChestKeysItems, reward)) return;
    Service<AnalyticsController>().SendEvent(GearKeyClaimedParamContainer{
        .KeySource = fmt::format("smuggler_{}_{}", GetWorld().Single<C_CurrentMapConfig>().MapConfig->Id,
                                 config->Config->Coords.ToText()),
        .KeyType = reward});
  }

  Entity Find(int id) {
    const Entity provider = Service<EntityRegistry>().GetEntity(id);
    if (!provider) {
      EngineLoggerUtils::Error(Name(), "Start contract request for entity={}. Entity was not found", id);
    }
    return provider;
  }

  template <class Component>
  void SwitchOnAndTell(Entity provider, bool isOn) {
    GetWorld().Enable<Component>(provider, isOn);
    Service<ChangesManager>().AppendChanges<Component>(provider);
  }
};

}  // namespace

void AddContractSync(Engine::World& world) {
  AddSystems<PreLogicGroup, S_ClientContractProvider>(world);
}

}  // namespace Varnholt::Client

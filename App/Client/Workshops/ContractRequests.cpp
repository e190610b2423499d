#include "App/Client/Workshops/ContractRequests.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "ThirdPartyIntegration/Analytics/AdsEvents.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayEvents.h"
#include "ThirdPartyIntegration/Analytics/ShopEvents.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Entity;

namespace {

template <Message T>
void Send(T message) {
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(std::move(message));
}
template <class Event>
void Report(const Event& event) {
  ManagerFactory::Get<AnalyticsController>().SendEvent(event);
}

ConverterUIOpenParamContainer Describe(Engine::World& world, Entity workshop) {
  const C_ConverterConfig* const converter = world.Get<C_ConverterConfig>(workshop);
  return {.MapId = world.Single<C_CurrentMapConfig>().MapConfig->Id,
          .RewardType = world.At<C_CurrentContract>(workshop).Config->Reward.ItemType,
          .ConverterId = converter ? std::to_string(converter->Config->Id) : "",
          .QuestIdx = GetActiveQuestLocator(world).GlobalIdxForAnalytics,
          .SessionId = ManagerFactory::Get<LocalStatisticManager>().SessionId()};
}

// Nothing here belongs to the map: an ad may end after the player has left it.
struct Purchase {
  int EntityId = 0;
  ToolType Tool = ToolType::None;
  ItemType Product = ItemType::None;

  bool IsWorkbench() const { return Tool != ToolType::None; }
  void Ask(bool isPaid) const {
    Send(RequestResourcePurchaseNetworkMessage{
        .EntityId = EntityId,
        .IsUseHardCurrency = isPaid,
        .Source = IsWorkbench() ? PurchasedResourceSource::Workbench : PurchasedResourceSource::Converter});
  }
  void ReportAd() const {
    if (IsWorkbench()) {
      Report(ViewAdsInWorkbenchParamContainer{.ToolType = Tool});
    } else {
      Report(ViewAdsInConverterParamContainer{.ItemType = Product});
    }
  }
};

Purchase PurchaseAt(Engine::World& world, Entity workshop) {
  const C_WorkbenchTypeConfig* const workbench = world.Get<C_WorkbenchTypeConfig>(workshop);
  return {.EntityId = world.At<C_EntityId>(workshop).EntityId,
          .Tool = workbench ? workbench->TypeConfig->ToolType : ToolType::None,
          .Product = world.At<C_CurrentContract>(workshop).Config->Reward.ItemType};
}

}  // namespace

void ReportContractsSeen(Engine::World& world, Entity workshop) {
  if (!world.Has<C_WorkbenchTag>(workshop)) Report(Describe(world, workshop));
}

void RequestContractStart(Engine::World& world, Entity workshop, int count) {
  if (!world.Has<C_WorkbenchTag>(workshop)) {
    Report(
        ConverterConversionParamContainer{.Converter = Describe(world, workshop), .ConversionAmount = count});
  }
  if (count < 1) return;
  Send(ContractStartRequestNetworkMessage{.ContractProviderEntityId = world.At<C_EntityId>(workshop).EntityId,
                                          .ContractIdx = world.At<C_CurrentContract>(workshop).Idx,
                                          .ContractsAmount = count});
}

bool RequestPurchaseResource(Engine::World& world, Entity workshop, bool isPaid) {
  const Purchase purchase = PurchaseAt(world, workshop);
  if (!isPaid) {
    ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
        purchase.IsWorkbench() ? "workbench" : "converter", [purchase] {
          purchase.ReportAd();
          purchase.Ask(false);
        });
    return true;
  }
  const ItemAmount& price = world.At<C_ResourcePurchasing>(workshop).Price;
  if (!GetHeroInventory(world).HasItemAmount(price)) return false;
  Report(SkipitUseParamContainer{
      .SpendType = purchase.IsWorkbench() ? SkipitUseType::Workbench : SkipitUseType::Converter,
      .Amount = price.Amount});
  purchase.Ask(true);
  return true;
}

}  // namespace Varnholt::Client

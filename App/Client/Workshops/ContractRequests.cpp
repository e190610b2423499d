#include "App/Client/Workshops/ContractRequests.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Contracts/ContractProviderConfig.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Entity;

namespace {

template <Common::Message T>
void Send(T message) {
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(std::move(message));
}
template <class Event>
void Report(const Event& event) {
  ManagerFactory::Get<AnalyticsController>().SendEvent(event);
}

// The workshop's id in the design data.
std::string IdOf(Engine::World& world, Entity workshop) {
  if (const auto* const converter = world.Get<C_ConverterConfig>(workshop))
    return std::to_string(converter->Config->Id);
  const auto* const trader = world.Get<C_ContractProviderConfig>(workshop);
  return trader ? std::to_string(trader->Config->Id) : "";
}

ConverterUIOpenParamContainer Describe(Engine::World& world, Entity workshop) {
  return {.MapId = world.Single<C_CurrentMapConfig>().MapConfig->Id,
          .RewardType = world.At<C_CurrentContract>(workshop).Config->Reward.ItemType,
          .ConverterId = IdOf(world, workshop),
          .QuestIdx = GetActiveQuestLocator(world).GlobalIdxForAnalytics,
          .SessionId = ManagerFactory::Get<LocalStatisticManager>().SessionId()};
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

}  // namespace Varnholt::Client

/*
 * Carries counted changes to the server and brings its totals back. In the cleanup group the
 * collected CS_StatisticChange entries go out as one request; in the post-logic group a sync
 * message overwrites totals in CS_Statistic. The client's own changes are not added to the totals
 * here, so they show only once a sync message brings them.
 */
#include "App/Client/Statistics/StatisticsSystems.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Messages/StatisticsMessages.h"
#include "App/Common/Statistics/StatisticsContainers.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Runs last of all, so that it misses nothing that was counted in this update.
class S_ClientStatisticChangesSend final : public Engine::System {
 public:
  using Before = Engine::Systems<S_StatisticChangesCleanUp>;

 private:
  void OnUpdate() override {
    RequestChangeStatisticsNetworkMessage request;
    for (const CS_StatisticChange& change : GetWorld().Single<CS_StatisticChange>()) {
      request.StatisticElements.push_back({change.Type, change.Amount});
    }
    if (request.StatisticElements.empty()) return;
    SendToOtherSide(GetWorld(), std::move(request));
  }
};

class S_ClientStatisticsSync final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientStatisticsSync::TakeOver); }

  // Types missing from the message keep their totals. Those in it are replaced, so 12 becomes 15
  // when the server says 15, not 27.
  void TakeOver(const StatisticsSyncNetworkMessage& message) {
    const Engine::Entity container = GetWorld().SingleEntity<C_StatisticsContainerTag>();
    auto& totals = GetWorld().At<CS_Statistic>(container);
    for (const StatisticElement& element : message.StatisticElements)
      AmountOf(totals, element.Type) = element.Amount;
    // Marked once after the loop, so that one message counts as one change however many types it
    // holds.
    GetWorld().Enable<C_StatisticChangedTag>(container);
    Service<ChangesManager>().AppendChanges<CS_Statistic>(container);
  }
};

}  // namespace

void AddStatisticsSystems(Engine::World& world) {
  AddSystems<PostLogicGroup, S_ClientStatisticsSync>(world);
  AddSystems<CleanupGroup, S_ClientStatisticChangesSend, S_StatisticChangesCleanUp>(world);
}

}  // namespace Varnholt::Client

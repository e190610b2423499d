#include "App/Server/Statistics/StatisticsRules.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Messages/StatisticsMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Statistics/StatisticsContainers.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_ServerReceiveStatisticChanges final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerReceiveStatisticChanges::Count); }

  void Count(const RequestChangeStatisticsNetworkMessage& request) {
    auto& changes = GetWorld().Single<CS_StatisticChange>();
    for (const StatisticElement& element : request.StatisticElements) {
      AmountOf(changes, element.Type) += element.Amount;
    }
  }
};

class S_ServerApplyStatisticChanges final : public Engine::System {
 public:
  using After = Engine::Systems<S_ServerReceiveStatisticChanges>;

 private:
  void OnUpdate() override {
    const auto& changes = GetWorld().Single<CS_StatisticChange>();
    if (changes.empty()) return;
    const Engine::Entity container = GetWorld().SingleEntity<C_StatisticsContainerTag>();
    auto& totals = GetWorld().At<CS_Statistic>(container);
    StatisticsSyncNetworkMessage changed;
    for (const CS_StatisticChange& change : changes) {
      int& total = AmountOf(totals, change.Type);
      total += change.Amount;
      changed.StatisticElements.push_back({change.Type, total});
    }
    GetWorld().Enable<C_StatisticChangedTag>(container);

    const DiContext& services = ServicesOf(GetWorld());
    SendToOtherSide(GetWorld(), std::move(changed));
    services.Get<IStorageManager>()->SaveData(container);
  }
};

}  // namespace

void AddStatisticsSystems(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerReceiveStatisticChanges, S_ServerApplyStatisticChanges>(world);
  AddSystems<CleanupGroup, S_StatisticChangesCleanUp>(world);
}

}  // namespace Varnholt::Server

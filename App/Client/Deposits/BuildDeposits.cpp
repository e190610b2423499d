#include "App/Client/Deposits/BuildDeposits.h"

#include <cmath>

#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Deposits/ResourceDepositType.h"

namespace Varnholt::Client {

using namespace Common;

class S_BuildHexes;

namespace {

class S_BuildDeposits final : public S_BuildViews<C_DepositView, C_ResourceDepositConfig> {
 public:
  using After = Engine::Systems<S_BuildHexes>;

 private:
  void Build(Engine::Entity deposit) override {
    Engine::World& world = GetWorld();
    const ResourceDepositConfig& config = *world.At<C_ResourceDepositConfig>(deposit).Config;
    ResourceDepositViewBase* const view =
        SpawnInTurn(deposit, "ResourceDeposit_" + std::string(Engine::EnumName(config.Type)),
                    MapViewKind::ResourceDeposits);
    if (!view) return;
    const ResourceDepositTypeConfig& type = *world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig;
    view->SetAndBindData(world.At<C_Transform>(deposit), type.NeedUseIdleAnimation);
    const bool isUsedUp = type.NonRecoverable && world.At<C_HealthPoints>(deposit).HealthPoints <= 0;
    world.Enable<CS_Collider>(deposit, !isUsedUp || type.AlwaysHasCollider);
  }
};

// With n stages above the used-up one, each stands for an equal share of the health.
int StageFor(float health, int maxHealth, int lastStage) {
  if (maxHealth <= 0 || health <= 0) return 0;
  const float stage = std::ceil(health / static_cast<float>(maxHealth) * static_cast<float>(lastStage));
  return std::min(static_cast<int>(stage), lastStage);
}

class S_DepositView final : public Engine::System {
  void OnUpdate() override {
    const auto deposits =
        GetWorld().Query<const C_HealthPoints, const C_DepositView, const C_ResourceDepositTypeConfig>();
    for (auto [deposit, health, holder, type] : deposits.With<C_ActiveObjectTag, C_ResourceDepositTag>()) {
      ResourceDepositViewBase& view = *holder.View;
      const int stage =
          StageFor(health.HealthPoints, type.DepositTypeConfig->MaxHealth, view.LastStageIndex());
      // A deposit may turn to gold, or back, in any stage.
      view.SetGoldState(GetWorld().IsEnabled<C_GoldDepositTag>(deposit));
      if (stage == view.CurrentStage()) continue;
      if (stage == view.LastStageIndex()) view.Grow();
      view.SetStage(stage);
    }
  }
};

}  // namespace

void AddDepositViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildDeposits>(world);
}

void AddDepositViewSystems(Engine::World& world) {
  AddSystems<ViewGroup, S_DepositView>(world);
}

}  // namespace Varnholt::Client

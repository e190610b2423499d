#include <algorithm>

#include "App/Client/Monsters/MonsterRules.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// A shield that stands while any of its deposits does:
//
//   off -> JustStarted -> InProcess ... -> JustFinished -> off
class S_MonsterShieldByDeposits final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [monster, source] : world.Query<const C_ShieldByDeposits>()
                                      .With<C_MonsterTag, C_LockableShowState_Shown, C_IsAlive>()
                                      .Present<C_Shield>()) {
      const bool isFed =
          std::any_of(source.Deposits.begin(), source.Deposits.end(), [&](Engine::Entity deposit) {
            const C_HealthPoints* const health = world.Get<C_HealthPoints>(deposit);
            return health && health->HealthPoints > 0;
          });
      ProcessState& state = world.At<C_Shield>(monster).State;
      const bool wasFinished = state == ProcessState::JustFinished;
      if (isFed) {
        state = wasFinished ? ProcessState::JustStarted : ProcessState::InProcess;
        world.Enable<C_Shield>(monster);
      } else if (wasFinished) {
        world.Enable<C_Shield>(monster, false);
      } else {
        state = ProcessState::JustFinished;
      }
    }
  }
};

}  // namespace

void AddMonsterShields(Engine::World& world) {
  AddSystems<PreLogicGroup, S_MonsterShieldByDeposits>(world);
}

}  // namespace Varnholt::Client

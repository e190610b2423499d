#include "App/Client/Deposits/DepositRules.h"

#include "App/Client/Deposits/DepositRestore.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/GamePauses.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

class S_HeroToolInteraction;

namespace {

// False while the hero is in the way.
bool TryRestore(Engine::World& world, Engine::Entity deposit) {
  for (auto [hero, body, place] :
       world.Query<const C_HeroConfigStruct, const C_Transform>().With<C_HeroTag>()) {
    return DepositRestore(world, deposit, body.CollidersDataRadius, place.Position);
  }
  return false;
}

// Lets deposits grow back some time after the last blow.
class S_DepositRestore final : public Engine::System {
 public:
  using After = Engine::Systems<S_HeroToolInteraction>;

 private:
  void OnCreate() override {
    // Time that the game rests does not count.
    _pauses.Watch(ServicesOf(GetWorld()).Get<PauseStatusManager>(), GetClock(),
                  [this](Engine::TimeSpan pause) {
                    for (auto [deposit, touched] : GetWorld().Query<C_ResourceDepositLastInteractionTime>())
                      touched.LastTime = touched.LastTime + pause;
                  });
  }

  void OnUpdate() override {
    if (_pauses.IsPaused()) return;
    const Engine::DateTime now = GetClock().UtcNow();
    // Nothing grows back between two blows.
    constexpr float AfterBlow = 2;
    for (auto [deposit, touched, health, type, respawn] :
         GetWorld()
             .Query<const C_ResourceDepositLastInteractionTime, const C_HealthPoints,
                    const C_ResourceDepositTypeConfigStruct, const C_RespawnTime>()
             .With<C_ResourceDepositTag>()
             .None<C_NonRecoverableResourceDepositTag>()) {
      const bool isFull = health.HealthPoints == type.MaxHealth;
      const float wait = health.HealthPoints > 0 ? std::max(respawn.Value, AfterBlow) : respawn.Value;
      if (!isFull && now - touched.LastTime >= Engine::TimeSpan::FromSeconds(wait))
        TryRestore(GetWorld(), deposit);
    }
  }

  GamePauses _pauses;
};

// Lets deposits grow back on request, such as that of a machine.
class S_DepositRestoreByRequest final : public Engine::System {
 public:
  using After = Engine::Systems<S_HeroToolInteraction>;

 private:
  void OnUpdate() override {
    for (auto [deposit] : GetWorld().Query<>().With<C_DepositRestoreRequest, C_ResourceDepositTag>()) {
      if (!TryRestore(GetWorld(), deposit)) continue;
      GetWorld().Enable<C_DepositRestoreRequest>(deposit, false);
      GetWorld().Add<C_ActiveObjectTag>(deposit);
    }
  }
};

// What is left in a deposit grows and shrinks with what it can hold.
class S_UpdateDepositAmountSystem final : public Engine::System {
 public:
  using After = Engine::Systems<S_RecalculateBonusedValueComponentsSystem>;

 private:
  void OnUpdate() override {
    for (auto [deposit, maximum, left] :
         GetWorld()
             .Query<const C_MaxResourceAmount, C_ResourceDepositRemainingResourceAmount>()
             .With<C_CalculatableValueDirtyTag>()) {
      if (!maximum.UpdatedInCurrentCycle || maximum.PreviousValue == 0) continue;
      left.Amount = static_cast<int>(static_cast<float>(left.Amount) * static_cast<float>(maximum.Value) /
                                     static_cast<float>(maximum.PreviousValue));
    }
  }
};

// Deposits that never grow back are no longer active once they are used up: their views have shown the end
// and stay as they are.
class S_DepositMinedCleanup final : public Engine::System {
  void OnUpdate() override {
    for (auto [deposit, health] : GetWorld()
                                      .Query<const C_HealthPoints>()
                                      .With<C_ActiveObjectTag, C_NonRecoverableResourceDepositTag>()) {
      if (health.HealthPoints <= 0) GetWorld().Remove<C_ActiveObjectTag>(deposit);
    }
  }
};

}  // namespace

void AddDepositRules(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DepositRestore, S_DepositRestoreByRequest>(world);
  AddSystems<PostLogicGroup, S_UpdateDepositAmountSystem>(world);
  AddSystems<CleanupGroup, S_DepositMinedCleanup>(world);
}

}  // namespace Varnholt::Client

#include "App/Server/Bonuses/BonusClocks.h"

#include <cmath>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// What was bought for an hour ends after an hour, also when the device's time is changed meanwhile: all ends
// and pauses move with it.
class S_BonusClock final : public Engine::System {
  void OnCreate() override { _offset = Offset(); }

  void OnUpdate() override {
    // In seconds. Smaller changes come from rounding.
    constexpr double LeastChange = 0.5;
    const double change = Offset() - _offset;
    if (std::abs(change) < LeastChange) return;
    _offset += change;
    for (auto [bonus, end] : GetWorld().Query<const C_TargetTime>().With<C_BonusTag>()) {
      if (end.TargetTime.IsSet()) MoveBonusEnd(GetWorld(), bonus, end.TargetTime.AddSeconds(change));
    }
    for (auto [bonus, pause] : GetWorld().Query<C_Pause>().With<C_BonusTag>())
      pause.StartTime = pause.StartTime.AddSeconds(change);
  }

  // How far the time of day is ahead of the time since the game's start, which nobody can change.
  double Offset() const { return GetClock().UtcNow().UnixSeconds() - GetClock().SecondsSinceStart(); }

  double _offset = 0;
};

class S_BonusPause final : public Engine::System {
 public:
  using After = Engine::Systems<S_BonusClock>;

 private:
  void OnUpdate() override {
    // Bonuses rest during ads, but not in the background: what was bought for an hour ends after an hour.
    const PauseStatus& status = ServicesOf(GetWorld()).Get<PauseStatusManager>()->GetPauseStatus();
    status.AdsPause || status.GamePause ? Pause() : Resume();
  }

  // An ad may bring another bonus before it has gone.
  void Pause() {
    for (auto [bonus] : GetWorld().Query<>().With<C_BonusTag>().Disabled<C_Pause>()) {
      GetWorld().Enable<C_Pause>(bonus);
      GetWorld().At<C_Pause>(bonus).StartTime = GetClock().UtcNow();
    }
  }

  void Resume() {
    for (auto [bonus, end, pause] :
         GetWorld().Query<const C_TargetTime, const C_Pause>().With<C_BonusTag>()) {
      GetWorld().Enable<C_Pause>(bonus, false);
      const Engine::TimeSpan length = GetClock().UtcNow() - pause.StartTime;
      if (end.TargetTime.IsSet()) MoveBonusEnd(GetWorld(), bonus, end.TargetTime + length);
    }
  }
};

class S_BonusTimeOut final : public Engine::System {
 public:
  using After = Engine::Systems<S_BonusPause, S_BonusClock>;

 private:
  void OnUpdate() override {
    for (auto [bonus, end] : GetWorld().Query<const C_TargetTime>().With<C_BonusTag>().None<C_Pause>()) {
      if (!end.TargetTime.IsSet() || end.TargetTime > GetClock().UtcNow()) continue;
      ServicesOf(GetWorld()).Get<BonusManager>()->RemoveBonus(bonus);
    }
  }
};

}  // namespace

void MoveBonusEnd(Engine::World& world, Engine::Entity bonus, Engine::DateTime end) {
  const DiContext& services = ServicesOf(world);
  world.At<C_TargetTime>(bonus).TargetTime = end;
  SendToOtherSide(world, BonusUpdateDataNetworkMessage{.BonusId = world.At<C_EntityId>(bonus).EntityId,
                                                       .TargetTime = end});
  if (world.Has<C_UnsavableBonusTag>(bonus)) return;
  services.Get<IStorageManager>()->SaveData(bonus);
}

void AddBonusClocks(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_BonusClock, S_BonusPause, S_BonusTimeOut>(world);
}

}  // namespace Varnholt::Server

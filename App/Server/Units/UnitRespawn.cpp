/*
 * Brings dead monsters and the dead hero back to life. Monsters return by themselves when their
 * waiting time is over, while the hero waits for a request, which sets _isHeroAwaited and is
 * answered in RespawnHero. Both end in Respawn, which restores health and tells the client. Pauses
 * of the game do not count towards the waiting time, because WaitLonger moves the deaths forward.
 */
#include "App/Server/Units/UnitRespawn.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/GamePauses.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

using Engine::Entity;

class S_UnitRespawn final : public S_MessageBase {
  void OnCreate() override {
    On(&S_UnitRespawn::SetCanRespawn);
    On(&S_UnitRespawn::RequestHeroRespawn);
    // The event only sets the flag. The hero himself gets up in OnUpdate, in the same place as
    // after a request from the client.
    _heroRequests = Service<EventManager>().Subscribe<RequestHeroRespawnEvent>(
        [this](const RequestHeroRespawnEvent&) { _isHeroAwaited = true; });
    _pauses.Watch(Services().Get<PauseStatusManager>(), GetClock(),
                  [this](Engine::TimeSpan pause) { WaitLonger(pause); });
  }

  void OnUpdate() override {
    // Requests are handled first, so a hero who is asked for now gets up in the same update.
    HandleMessages();
    RespawnMonsters();
    RespawnHero();
  }

  void SetCanRespawn(const UnitSetCanRespawnNetworkMessage& message) {
    const Entity unit = Service<EntityRegistry>().GetEntity(message.EntityId);
    // A message that arrives when the unit lives again is ignored. Otherwise it would give
    // permission for a death that has not happened yet.
    if (GetWorld().Has<C_CanRespawn>(unit) && !GetWorld().IsEnabled<C_IsAlive>(unit))
      GetWorld().Enable<C_CanRespawn>(unit, message.CanRespawn);
  }

  void RequestHeroRespawn(const RequestRespawnHeroNetworkMessage& request) {
    const bool isDead = !GetWorld().IsEnabled<C_IsAlive>(Hero());
    if (request.RespawnType == RespawnType::HardCurrency) {
      // Nobody shall pay for a hero who lives, or who is about to come back anyway.
      if (!isDead || _isHeroAwaited) return;
      // Paid at once and before anything is granted. A hero who cannot pay gets neither the bonus
      // nor the revival.
      if (!Service<ServerTransactionManager>().Take({Config().RespawnPrice.ToItemAmount()}))
        return EngineLoggerUtils::Error("Respawn system", "hot enough hard currency for buy respawn.");
    }
    // Watching ads strengthens the hero as paying does, but other kinds of respawn bring him back
    // without a bonus.
    if (request.RespawnType == RespawnType::HardCurrency || request.RespawnType == RespawnType::Ads)
      StrengthenHero();
    if (isDead) _isHeroAwaited = true;
  }

  // A revived hero is stronger for a while, and monsters let him get up.
  void StrengthenHero() {
    constexpr float SecondsPerMinute = 60;
    std::vector<BonusConfig> added;
    if (Config().RespawnBonus.BonusType != BonusType::None) added.push_back(Config().RespawnBonus);
    // BonusTime is in minutes here, so 90 seconds become 1.5. With 0 seconds there is no such
    // bonus.
    if (const int seconds = Config().BusyTimeInSeconds; seconds > 0) {
      added.push_back(
          {.BonusType = BonusType::BusyTime, .BonusTime = static_cast<float>(seconds) / SecondsPerMinute});
    }
    auto& bonuses = Service<BonusManager>();
    for (const BonusConfig& bonus : added) {
      // A bonus left over from an earlier revival is removed first, so that the new one replaces
      // it and runs for its own full time.
      if (bonuses.IsFeaturedBonusActivated(BonusFeatureType::Respawn, bonus.BonusType, Hero()))
        bonuses.RemoveBonus(BonusFeatureType::Respawn, bonus.BonusType, Hero());
      bonuses.AddBonusToEntity(
          Hero(), BonusCreationData::From(bonus, BonusFeatureType::Respawn, GetClock().UtcNow()));
    }
  }

  void WaitLonger(Engine::TimeSpan pause) {
    for (auto [monster] : GetWorld().Query<>().With<C_MonsterTag>().Disabled<C_IsAlive>()) {
      Engine::DateTime& death = GetWorld().At<C_IsAlive>(monster).LastDeathTime;
      // Moving the death has the same effect as a longer wait. A monster that died at 12:00:00 and
      // waits 60 seconds is due at 12:01:30 after a pause of 30 seconds.
      death = death + pause;
    }
  }

  void RespawnMonsters() {
    Engine::World& world = GetWorld();
    // While the game is paused the deaths have not been moved yet, so monsters could come back too
    // early.
    if (_pauses.IsPaused()) return;
    const bool areDeadGone = world.Single<C_CurrentMapConfig>().MapConfig->MapProperties.HasMapModifier(
        MapBehaviorModifierType::WithoutRespawnMonsters);
    const Engine::DateTime now = GetClock().UtcNow();
    // Picks monsters that are dead, shown and allowed to respawn; the permission comes from the
    // client after Die has withdrawn it.
    for (auto [monster, state, wait] : world.Query<const C_MonsterState, const C_RespawnTime>()
                                           .With<C_MonsterTag, C_CanRespawn, C_LockableShowState_Shown>()
                                           .None<C_IsAlive, C_RemoveMonsterAfterDeath>()) {
      // On such maps only monsters that have died stay away. One in another state, such as
      // Spawned, can still make its first appearance.
      if (areDeadGone && state.State == MonsterState::WasDead) continue;
      // Monsters that have never been seen come only when a scene calls them.
      if (state.State != MonsterState::Hidden &&
          world.At<C_IsAlive>(monster).LastDeathTime.AddSeconds(wait.Value) <= now)
        Respawn(monster);
    }
  }

  void RespawnHero() {
    if (!_isHeroAwaited || GetWorld().IsEnabled<C_IsAlive>(Hero())) return;
    // Cleared so that one request gives one revival and the next death needs a new one.
    _isHeroAwaited = false;
    Respawn(Hero());
    // Saved after Respawn, so that the save holds a living hero with full health.
    Services().Need<IStorageManager>().SaveData(Hero(), false);
  }

  void Respawn(Entity unit) {
    Engine::World& world = GetWorld();
    world.Enable<C_IsAlive>(unit);
    // Permission is used up by coming back.
    world.Enable<C_CanRespawn>(unit, false);
    // Full health is set from the present maximum, which includes a change made while the unit was
    // dead.
    world.At<C_HealthPoints>(unit).HealthPoints = static_cast<float>(world.At<C_MaxHP>(unit).Value);
    Send(UnitSpawnNetworkMessage{world.At<C_EntityId>(unit).EntityId});
  }

  DiContext& Services() const { return ServicesOf(GetWorld()); }
  Entity Hero() const { return GetWorld().SingleEntity<C_HeroTag>(); }
  const RespawnConfig& Config() const { return Service<ConfigManager>().GetGameConfig().RespawnConfig; }

  GamePauses _pauses;
  Engine::Subscription _heroRequests;
  // Set by a client request or by the event, and cleared only in RespawnHero. While it is set for
  // a dead hero, a paid request is turned down.
  bool _isHeroAwaited = false;
};

}  // namespace

void AddUnitRespawn(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_UnitRespawn>(world);
}

}  // namespace Varnholt::Server

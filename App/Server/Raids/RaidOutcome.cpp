#include <cmath>

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Raids/RaidRewards.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Raids/RaidRules.h"
#include "App/Server/Raids/RaidSystem.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Raids/RaidsConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// A raid is won when none of its monsters lives. The reward comes when the player takes it, or with the next
// start of the game.
class S_RaidCheckCompleteSystem final : public RaidSystem {
  void OnStartRunning() override {
    const RaidState state = GetState();
    if (state == RaidState::Completed) CollectReward();
    if (state == RaidState::Completed || state == RaidState::Collected) FinishRaid(Then::Stay);
    if (!IsOnRaid()) return;
    On(&S_RaidCheckCompleteSystem::Reward);
    _kills = Service<EventManager>().Subscribe<MonsterKillEvent>(
        [this](const MonsterKillEvent&) { _needsCheck = true; });
  }

  void OnUpdate() override {
    HandleMessages();
    if (_exitTime) {
      if (GetClock().UtcNow() >= *_exitTime) FinishRaid(Then::GoBack);
    } else if (std::exchange(_needsCheck, false) && CanBeWon() && !CurrentMap().Monsters.empty() &&
               CountKilledMonsters(GetWorld()) == static_cast<int>(CurrentMap().Monsters.size())) {
      SetState(RaidState::Completed);
    }
  }

  // The hero's last blow may land just after he has fallen.
  bool CanBeWon() { return IsInProgress() || GetState() == RaidState::Failed; }

  void Reward(const RequestRaidRewardActionNetworkMessage& request) {
    constexpr double TimeToEnjoyIt = 2;
    if (GetState() != RaidState::Completed) return;
    const C_RaidsRewardBonus* const bonus = GetWorld().Get<C_RaidsRewardBonus>(Raids());
    const bool isPaid = bonus && bonus->GettingType == AdsRewardGettingType::Currency;
    switch (request.ActionType) {
      case RaidRewardActionType::CollectReward:
        CollectReward();
        _exitTime = GetClock().UtcNow().AddSeconds(TimeToEnjoyIt);
        break;
      case RaidRewardActionType::AdsBonus:
        if (!isPaid) SetBonus(Level().AdsBonusInPercent, AdsRewardGettingType::Ads);
        break;
      case RaidRewardActionType::CurrencyBonus:
        if (!isPaid && Take(Level().BonusPrice.ToItemAmount()))
          SetBonus(Level().HardCurrencyBonusInPercent, AdsRewardGettingType::Currency);
        break;
      default: break;
    }
  }

  void SetBonus(int percents, AdsRewardGettingType gettingType) {
    GetWorld().Add<C_RaidsRewardBonus>(Raids(), {percents, gettingType});
    Save();
  }

  Engine::Subscription _kills;
  // Whether a monster may have died since the last count. True at first, because the game may have ended
  // between the last kill and its count.
  bool _needsCheck = true;
  // UTC.
  std::optional<Engine::DateTime> _exitTime;
};

// A raid is lost when the hero dies before its last monster. He may be revived, or go back.
class S_RaidCheckFailSystem final : public RaidSystem {
 public:
  // The system before this one gives what was won, so it comes first.
  using After = Engine::Systems<S_RaidCheckCompleteSystem>;

 private:
  void OnStartRunning() override {
    // A hero who is on another map has left the raid.
    if (GetState() == RaidState::Failed || !IsOnRaid()) FinishRaid(Then::Stay);
    if (!IsOnRaid()) return;
    On(&S_RaidCheckFailSystem::Decide);
    _deaths = Service<EventManager>().Subscribe<HeroDeathEvent>(
        [this](const HeroDeathEvent&) { _isHeroDead = true; });
  }

  void OnUpdate() override {
    HandleMessages();
    if (std::exchange(_isHeroDead, false) && IsInProgress()) SetState(RaidState::Failed);
    // A hero who falls together with the last monster has won, and gets up to take his reward.
    if (GetState() == RaidState::Completed &&
        GetWorld().IsEnabled<C_CanRespawn>(GetWorld().SingleEntity<C_HeroTag>()))
      Service<EventManager>().Publish(RequestHeroRespawnEvent{});
  }

  void Decide(const RequestRaidFailActionNetworkMessage& request) {
    const bool isLost = GetState() == RaidState::Failed;
    switch (request.ActionType) {
      case RaidFailActionType::CurrencyRevive:
        if (isLost && Take(Config().RevivePrice.ToItemAmount())) Revive(AdsRewardGettingType::Currency);
        break;
      case RaidFailActionType::AdsRevive:
        if (isLost) Revive(AdsRewardGettingType::Ads);
        break;
      case RaidFailActionType::Exit:
        if (isLost) GetWorld().At<C_RaidState>(Raids()).State = RaidState::Leaved;
        Leave();
        break;
      case RaidFailActionType::Leave: Leave(); break;
      default: break;
    }
  }

  void Leave() {
    // The reward of a won raid is his, also when he leaves without taking it.
    if (GetState() == RaidState::Completed) CollectReward();
    FinishRaid(Then::GoBack);
  }

  void Revive(AdsRewardGettingType gettingType) {
    GetWorld().At<C_RaidRevived>(Raids()).GettingType = gettingType;
    GetWorld().Enable<C_RaidRevived>(Raids());
    SetState(RaidState::Revive);
    Service<EventManager>().Publish(RequestHeroRespawnEvent{});
  }

  Engine::Subscription _deaths;
  // Whether the hero was dead in the last update.
  bool _isHeroDead = false;
};

}  // namespace

void AddRaidOutcome(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_RaidCheckCompleteSystem, S_RaidCheckFailSystem>(world);
}

}  // namespace Varnholt::Server

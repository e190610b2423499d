#include "App/Server/DailyRewards/DailyRewards.h"

#include <algorithm>

#include "App/Common/Components/Features.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/DailyRewards/DailyRewardManager.h"
#include "App/Server/DailyRewards/DayGifts.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_DailyReward final : public S_MessageBase {
  void OnCreate() override {
    Require<C_DailyRewardConfig>();
    On(&S_DailyReward::CollectOne);
    On(&S_DailyReward::PromoteDay);
  }

  void OnStartRunning() override {
    if (const std::vector<ItemAmount> gifts = std::exchange(Total().GiftsOfLostDays, {}); !gifts.empty()) {
      for (const ItemAmount& gift : gifts) GiveDayGift(GetWorld(), gift);
      Save();
    }
    const bool isChecked = std::exchange(Service<DailyRewardManager>().IsDailyChecked, true);
    if (!isChecked && Total().IsAvailable) StartSession();
    LookForNewDay();
    Cycle().PreparedToWork = true;
    TellCalendar();
    if (auto* const pauses = ServicesOf(GetWorld()).Get<PauseStatusManager>()) {
      _pauses = pauses->Subscribe([this](const PauseStatus& status) {
        _hasReturned |= std::exchange(_isAway, status.FocusPause) && !status.FocusPause;
      });
    }
  }

  void OnUpdate() override {
    HandleMessages();
    if (std::exchange(_hasReturned, false) && LookForNewDay()) TellCalendar();
    if (!Total().IsAvailable && HasToken(GetWorld(), Config().EnableToken)) Begin();
  }

  void Begin() {
    Send(EnableDailyRewardNetworkMessage{});
    Total().IsAvailable = true;
    Total().AdvanceDayTime = Today();
    Cycle().CycleDay = 0;
    Save();
    TellCalendar();
  }

  void StartSession() {
    Engine::DateTime& lastDay = Total().AdvanceDayTime;
    if (lastDay >= Today() && Cycle().CycleDay == LastDay()) CollectAll();
    // The clock was ahead and is right again: tomorrow is the next day.
    if (lastDay > Today()) lastDay = Today();
    Save();
  }

  // A day may begin without a start of the game, because phones keep a game in memory for days.
  bool LookForNewDay() {
    if (!Total().IsAvailable || Total().AdvanceDayTime >= Today()) return false;
    MoveOn();
    Save();
    return true;
  }

  void MoveOn() {
    Total().AdvanceDayTime = Today();
    if (Cycle().CycleDay++ >= LastDay()) RestartCycle();
  }

  void RestartCycle() {
    CollectAll();
    ++Total().FreeCyclesPassed;
    Total().PaidCyclesPassed += Cycle().CurrentCyclePurchased;
    for (auto [entity, day] : GetWorld().Query<const C_DayReward>()) {
      if (day.IsCollected && day.IsUnique) RememberUnique(day);
      Storage().DeleteEntity(entity);
    }
    RenewDayRewards(GetWorld(), Config(), Total());
    Cycle().CycleDay = 0;
    Cycle().CurrentCyclePurchased = false;
  }

  void RememberUnique(const C_DayReward& day) {
    std::vector<std::string>& ids =
        day.IsPaid ? Total().PaidDaysUniqueCollected : Total().FreeDaysUniqueCollected;
    if (std::find(ids.begin(), ids.end(), day.Id) == ids.end()) ids.push_back(day.Id);
  }

  // The client asks only for days that have come.
  void CollectOne(const DayRewardCollectRequestNetworkMessage& request) {
    CollectWhere([&](const C_DayReward& day) { return day.Id == request.RewardId; });
  }
  void CollectAll() {
    CollectWhere([this](const C_DayReward& day) { return CanBeCollected(day, Cycle()); });
  }

  // The client gets an answer also when nothing was collected.
  template <class Condition>
  void CollectWhere(Condition isWanted) {
    DayRewardsCollectedNetworkMessage answer;
    for (auto [entity, day] : GetWorld().Query<C_DayReward>()) {
      if (isWanted(day) && Collect(entity, day)) answer.RewardIds.push_back(day.Id);
    }
    Send(std::move(answer));
  }

  bool Collect(Engine::Entity entity, C_DayReward& day) {
    if (day.IsCollected) {
      EngineLoggerUtils::Error("DailyRewardManager", "Try collect collected daily reward with Id {}", day.Id);
      return false;
    }
    day.IsCollected = true;
    GiveDayGift(GetWorld(), GetDayGift(GetWorld(), day));
    Storage().SaveData(entity);
    return true;
  }

  void PromoteDay(const DailyRewardPromoteDayNetworkMessage& request) {
    if (!Total().IsAvailable) return;
    if (request.NeedUpdate) {
      MoveOn();
      TellCalendar();
    } else {
      Total().AdvanceDayTime = Today().AddDays(-1);
    }
    Save();
  }

  C_DailyRewardTotal& Total() const { return GetWorld().Single<C_DailyRewardTotal>(); }
  C_DailyRewardCurrentCycle& Cycle() const { return GetWorld().Single<C_DailyRewardCurrentCycle>(); }
  const DailyRewardFeatureConfig& Config() const {
    return *GetWorld().Single<C_DailyRewardConfig>().FeatureConfig;
  }
  int LastDay() const { return static_cast<int>(Config().Free.size()) - 1; }
  Engine::DateTime Today() const { return GetClock().Now().Date(); }

  IStorageManager& Storage() const { return Service<IStorageManager>(); }
  void Save() const { Storage().SaveData(GetWorld().SingleEntity<C_DailyRewardConfig>()); }
  void TellCalendar() const {
    Send(UpdateDailyRewardNetworkMessage{.UniqueFreeCollectedRewardIds = Total().FreeDaysUniqueCollected,
                                         .UniquePaidCollectedRewardIds = Total().PaidDaysUniqueCollected,
                                         .CollectedRewardIds = GetCollectedRewardIds(GetWorld()),
                                         .CurrentCycleDay = Cycle().CycleDay,
                                         .IsCurrentCyclePurchased = Cycle().CurrentCyclePurchased});
  }

  Engine::Subscription _pauses;
  bool _isAway = false, _hasReturned = false;
};

}  // namespace

void AddDailyRewards(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DailyReward>(world);
}

}  // namespace Varnholt::Server

#include "App/Server/Subscription/ServerSubscription.h"

#include <algorithm>
#include <cmath>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Common/Subscription/SubscriptionDays.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_ServerSubscription final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ServerSubscription::TakeReport);
    On(&S_ServerSubscription::CollectDays);
    On(&S_ServerSubscription::CountShows);
  }

  void TakeReport(const SubscriptionIAPDataNetworkMessage& report) {
    if (report.IsLocalCheck) {
      // The last day is paid for to its last hour.
      if (Info().SubscriptionExpireDate.AddDays(1) <= GetClock().Now()) Switch(false);
    } else if (!TakeOver(report)) {
      return;
    }
    Save();
    Send(SubscriptionServerDataNetworkMessage{IsActive(), Info().FirstTimeBonusApplied,
                                              Info().SubscriptionExpireDate,
                                              Info().DailyRewardReceivedLastTimeDate});
  }

  // False when the store tells nothing new.
  bool TakeOver(const SubscriptionIAPDataNetworkMessage& report) {
    const bool wasActive = IsActive();
    Switch(report.IsSubscribed);
    const Engine::DateTime lastDay = LastDay(report, wasActive);
    if (report.IsSubscribed == wasActive && lastDay == Info().SubscriptionExpireDate) return false;
    if (!wasActive || !report.IsSubscribed) BeginDays(report);
    Info().SubscriptionExpireDate = lastDay;
    // Players whose subscription has ended before the game heard of it get the first rewards, too.
    if (!std::exchange(Info().FirstTimeBonusApplied, true)) Give(Config().FirstTimeRewards, 1);
    return true;
  }

  // Reports are in local time, so a flight may move the same end to another day. What the player has paid for
  // stays: the end only moves by whole days, as when the subscription is renewed.
  Engine::DateTime LastDay(const SubscriptionIAPDataNetworkMessage& report, bool wasActive) const {
    const Engine::DateTime known = Info().SubscriptionExpireDate, told = report.SubscriptionExpireDate;
    // While the store tells no end, the report has today's date, without an hour.
    if (known == known.Date() || told == told.Date()) return told;
    const double days = (told - known).Days();
    if (std::abs(days) < 1) return known;
    return wasActive ? known.AddDays(std::round(days)) : told;
  }

  // The day of the purchase is the first one that counts. What an earlier subscription owes is not lost.
  void BeginDays(const SubscriptionIAPDataNetworkMessage& report) {
    const Engine::DateTime purchase =
        report.SubscriptionPurchaseDate.IsSet() ? report.SubscriptionPurchaseDate : GetClock().Now();
    Engine::DateTime dayBefore = purchase.Date().AddDays(-1);
    if (!report.IsSubscribed) dayBefore = std::min(dayBefore, report.SubscriptionExpireDate.Date());
    Engine::DateTime& last = Info().DailyRewardReceivedLastTimeDate;
    if (last.Date() < dayBefore) last = dayBefore.AddDays(-CountSubscriptionDays(Info(), dayBefore));
  }

  void Switch(bool isActive) {
    GetWorld().Enable<C_SubscriptionActiveTag>(Subscription(), isActive);
    const SkinConfig* const skin =
        GetWorld().Single<C_SkinsConfig>().Config->GetSkinConfig(Config().StaticRewards.SkinId);
    if (!skin || IsSkinOwned(GetWorld(), skin->Id) == isActive) return;
    if (isActive) {
      GrantSkin(GetWorld(), *skin);
      WearSkin(GetWorld(), skin->Id);
    } else {
      RemoveSkinOnServer(GetWorld(), *skin);
    }
  }

  void CollectDays(const RequestCollectSubscriptionDayRewardsNetworkMessage&) {
    const int days = CountSubscriptionDays(Info(), GetClock().Now());
    if (days > 0) {
      Give(Config().DayRewards, days);
      Info().DailyRewardReceivedLastTimeDate = LastPaidDay(Info(), GetClock().Now());
      Save();
    }
    Send(SubscriptionDayRewardsCollectedNetworkMessage{days, Info().DailyRewardReceivedLastTimeDate});
  }

  void Give(const ItemAmounts& rewards, int times) const {
    for (const ItemAmountSerializable& reward : rewards) {
      ItemAmount item = ToRewardItem(reward);
      const bool isCounted = HasCount(item.ItemType);
      if (isCounted) item.Amount *= times;
      // The second day's outfit turns into its price.
      for (int gift = 0; gift < (isCounted ? 1 : times); ++gift)
        Service<ServerTransactionManager>().AddTransaction(Transaction::Gain(item));
    }
  }

  void CountShows(const SetSubscriptionShowCounterNetworkMessage& message) {
    GetWorld().Single<C_SubscriptionShowCounter>().ShowCounter = message.ShowCount;
    Save();
  }

  void Save() const { Service<IStorageManager>().SaveData(Subscription()); }

  Engine::Entity Subscription() const { return GetWorld().SingleEntity<C_SubscriptionTag>(); }
  bool IsActive() const { return GetWorld().IsEnabled<C_SubscriptionActiveTag>(Subscription()); }
  C_SubscriptionInfo& Info() const { return GetWorld().Single<C_SubscriptionInfo>(); }
  const SubscriptionConfig& Config() const {
    return *GetWorld().Single<C_SubscriptionConfig>().SubscriptionConfig;
  }
};

}  // namespace

void AddSubscription(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerSubscription>(world);
}

}  // namespace Varnholt::Server

#include "App/Server/Raids/RaidSystem.h"

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Raids/RaidRewards.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Statistics/IPlayTimes.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

const RaidsConfig& RaidSystem::Config() const {
  return Service<ConfigManager>().GetGameConfig().FeaturesConfig.RaidsConfig;
}
const MapConfig& RaidSystem::CurrentMap() const {
  return *GetWorld().Single<C_CurrentMapConfig>().MapConfig;
}
bool RaidSystem::IsOnRaid() const {
  return CurrentMap().MapProperties.MapType == MapType::Raid;
}
const RaidLevelConfig& RaidSystem::Level() const {
  return *GetWorld().At<C_RaidLevelConfig>(Raids()).Config;
}
const Inventory& RaidSystem::Owned() const {
  return GetHeroInventory(GetWorld());
}

void RaidSystem::Give(const ItemAmount& item) const {
  Service<ServerTransactionManager>().AddTransaction(Transaction::Gain(item));
}

bool RaidSystem::Take(const ItemAmount& price) const {
  return Service<ServerTransactionManager>().Take({price});
}

void RaidSystem::Save() const {
  Service<IStorageManager>().SaveData(Raids());
}

RaidState RaidSystem::GetState() const {
  return GetWorld().At<C_RaidState>(Raids()).State;
}

void RaidSystem::SetState(RaidState state) const {
  // A revived hero fights on.
  GetWorld().At<C_RaidState>(Raids()).State = state == RaidState::Revive ? RaidState::InProgress : state;
  Save();
  Send(UpdateRaidStateNetworkMessage{state});
}

const IPlayTimes* RaidSystem::PlayTimes() const {
  const auto* const access = ServicesOf(GetWorld()).Get<PlayTimesAccess>();
  return access ? access->Times : nullptr;
}

void RaidSystem::CollectReward() const {
  for (const ItemAmount& reward : ListRaidRewards(Level(), GetWorld().Get<C_RaidsRewardBonus>(Raids())))
    Give(reward);
  SetState(RaidState::Collected);
}

void RaidSystem::FinishRaid(Then then) const {
  Engine::World& world = GetWorld();
  const Engine::Entity raids = Raids();
  const C_MainMapId* const mainMap = world.Get<C_MainMapId>(raids);
  RaidState& state = world.At<C_RaidState>(raids).State;
  // The raid is over already when the hero leaves after taking his reward.
  if (!mainMap || state == RaidState::Finished) return;
  if (state != RaidState::InProgress) ReportEnd(state);
  state = RaidState::Finished;
  Save();
  Service<IStorageManager>().DeleteMap(Level().Map.Key);
  if (then == Then::GoBack) return Send(ChangeMapRequestNetworkMessage{mainMap->MapId});
  ForgetRaid(world, raids);
  Send(UpdateRaidStateNetworkMessage{RaidState::Finished});
}

void RaidSystem::ReportEnd(RaidState state) const {
  static const std::map<RaidState, std::string> results{{RaidState::Completed, "complete"},
                                                        {RaidState::Collected, "complete"},
                                                        {RaidState::Failed, "died"},
                                                        {RaidState::Leaved, "left"}};
  Engine::World& world = GetWorld();
  const Engine::Entity raids = Raids();
  const C_RaidBonuses& bonuses = world.At<C_RaidBonuses>(raids);
  const C_RaidsRewardBonus* const reward = world.Get<C_RaidsRewardBonus>(raids);
  RaidFinishParamContainer report{.LevelNumber = Level().GlobalIdx,
                                  .BonusDamage = bonuses.HasDamageBonus,
                                  .BonusHp = bonuses.HasHpBonus,
                                  .BonusRegen = bonuses.HasRegenBonus,
                                  .Revived = world.At<C_RaidRevived>(raids).GettingType,
                                  .IncreasedReward = reward ? reward->GettingType : AdsRewardGettingType::No};
  if (const auto result = results.find(state); result != results.end()) {
    report.Result = result->second;
  } else {
    EngineLoggerUtils::Error("S_FinishRaid", "Finish raid level [{}] with wrong state {}", report.LevelNumber,
                             Engine::EnumName(state));
  }
  if (const IPlayTimes* const times = PlayTimes()) {
    report.Duration = times->RaidDuration();
    report.SessionId = times->SessionId();
  }
  Service<AnalyticsController>().SendEvent(report);
}

}  // namespace Varnholt::Server

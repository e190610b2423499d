#include "App/Server/Quests/ActiveQuest.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Quests/IQuestPhaseHandler.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Quests/MissedQuests.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_ServerQuest final : public S_MessageBase {
  void OnCreate() override {
    Require<C_ActiveQuestTag>();
    On(&S_ServerQuest::Tell);
    On(&S_ServerQuest::TryCollectReward);
  }

  void OnStartRunning() override {
    const MapProperties& map = GetWorld().Single<C_CurrentMapConfig>().MapConfig->MapProperties;
    if (map.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests)) return CountOnlyGoods();
    _quest = GetWorld().SingleEntity<C_ActiveQuestTag>();
    MakeUpForMissedQuests(GetWorld(), _quest);
    if (State() == QuestState::Collected) {
      // All quests were done when the game was left, and a new version may have brought more.
      ActivateNextQuest();
    } else {
      SendActiveQuest();
      StartQuestPhase(GetWorld(), _quest, true);
    }
  }

  void OnUpdate() override {
    HandleMessages();
    ProcessQuest(GetWorld(), _quest);
  }

  // On raids quests rest, but what the hero brings home is for them, too.
  void CountOnlyGoods() {
    for (auto [quest, config, phase] : GetWorld().Query<const C_QuestConfig, const C_ActiveQuestPhase>()) {
      const auto& phases = config.Config->Phases;
      const auto index = static_cast<size_t>(phase.Idx);
      if (index < phases.size() && dynamic_cast<const ResourcesQuestPhaseConfig*>(phases[index].get()))
        StartQuestPhase(GetWorld(), quest, true);
    }
    SwitchOn(false);
  }

  void Tell(const RequestActiveQuestNetworkMessage&) { SendActiveQuest(); }

  // Whatever quest the client names, only the active one can have a reward.
  void TryCollectReward(const CollectQuestRewardRequestNetworkMessage&) {
    if (State() != QuestState::Completed) return;
    const QuestConfig& quest = *Tree().GetQuestConfig(Locator());
    for (const ItemAmount& reward : ToRewardItems(quest.Rewards))
      Service<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(reward));
    SetQuestState(GetWorld(), _quest, QuestState::Collected);
    EngineLoggerUtils::Info("Quests", "{} -- quest collected", quest.Id);
    if (!ActivateNextQuest()) Send(QuestContentEndNetworkMessage{});
  }

  // The same entity, and so the same record, goes on as the next quest. After the last one it stays
  // collected.
  bool ActivateNextQuest() {
    const std::optional<QuestLocator> next =
        FindNextQuest(Tree(), Locator(), GetWorld().At<C_DoneQuests>(_quest).Keys);
    if (next) SetActiveQuest(GetWorld(), *next);
    return next.has_value();
  }

  // The client shows all pointers of a quest that it is told of, also those that the quest has hidden since,
  // and those to land that has come up.
  void SendActiveQuest() {
    Send(SetActiveQuestNetworkMessage{Locator()});
    for (const IQuestPhaseConfig* const phase : FindPassedPhases(GetWorld(), _quest)) {
      const auto* const hiding = dynamic_cast<const HideQuestPointerQuestPhaseConfig*>(phase);
      if (hiding) Send(HideQuestPointerNetworkMessage{hiding->TargetId});
      if (phase->ToOpen()) HidePointersTo(GetWorld(), *phase->ToOpen());
    }
  }

  QuestState State() { return GetWorld().At<C_QuestState>(_quest).State; }
  const QuestLocator& Locator() { return GetWorld().At<C_QuestLocator>(_quest).Locator; }
  const QuestTreeConfig& Tree() { return *GetWorld().Single<C_QuestTreeConfig>().Config; }

  Engine::Entity _quest;
};

}  // namespace

void SetActiveQuest(Engine::World& world, QuestLocator locator) {
  const QuestTreeConfig& tree = *world.Single<C_QuestTreeConfig>().Config;
  const Engine::Entity quest = world.SingleEntity<C_ActiveQuestTag>();
  C_ActiveQuestPhase& phase = world.At<C_ActiveQuestPhase>(quest);
  // The last quest may still be under way when another one takes its place.
  if (phase.Handler) phase.Handler->OnFinishPhase();
  phase = {};
  locator.GlobalIdxForAnalytics =
      GetQuestIdForAnalytics(world.Single<C_TimeRiftFeatureData>().RestartAmount, locator.GlobalIdx);
  // Only a cheat leads back. All quests from there on are to be done again.
  if (locator < world.At<C_QuestLocator>(quest).Locator) world.At<C_DoneQuests>(quest) = {};
  world.At<C_QuestLocator>(quest).Locator = locator;
  world.At<C_QuestConfig>(quest).Config = tree.GetQuestConfig(locator);
  world.At<C_QuestState>(quest).State = QuestState::InProgress;
  world.At<C_QuestProgressPoints>(quest).ProgressPoints = 0;
  world.At<C_QuestTime>(quest) = {.StartAt = world.GetClock().UtcNow()};
  EngineLoggerUtils::Info("Quests", "{} begins", tree.ToString(locator));
  SendToOtherSide(world, SetActiveQuestNetworkMessage{locator});
  StartQuestPhase(world, quest, false);
}

void AddActiveQuest(Engine::World& world) {
  // Before the workshops, whose first goods may be for the quest.
  AddSystems<PreLogicGroup, S_ServerQuest>(world);
}

}  // namespace Varnholt::Server

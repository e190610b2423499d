#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

class ShowDialogQuestPhaseHandler final : public AQuestPhaseHandler<ShowDialogQuestPhaseConfig> {
  void ProcessPhase() override {
    Need<IServerAdapter>().ServerSendMessage(ShowDialogNetworkMessage{Phase().DialogId});
    FinishPhase();
  }
};

bool ShowsDialog(const ScenarioConfig& scenario, const std::string& dialog) {
  return std::ranges::any_of(scenario.Phases, [&](const std::shared_ptr<IScenarioPhaseConfig>& phase) {
    const auto* const talk = dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get());
    return talk && talk->DialogId == dialog;
  });
}

// What a button or an obstacle lets somebody say is up to the player.
class WaitingFinishDialogQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<WaitingFinishDialogQuestPhaseConfig, DialogFinishEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    // The player left in the middle of it.
    if (isFromSave && HasQuestStartedIt())
      Need<IServerAdapter>().ServerSendMessage(ShowDialogNetworkMessage{Phase().DialogId});
  }
  bool HasQuestStartedIt() const {
    // A sub-quest may wait for what the whole quest began with.
    return std::ranges::any_of(FindPassedPhases(World(), World().SingleEntity<C_ActiveQuestTag>()),
                               [&](const auto* phase) { return Starts(*phase); });
  }
  bool Starts(const IQuestPhaseConfig& phase) const {
    if (const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(&phase))
      return talk->DialogId == Phase().DialogId;
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(&phase);
    const ScenariosConfig& scenarios = Need<ConfigManager>().GetGameConfig().ScenariosConfig;
    const ScenarioConfig* const scenario = run ? scenarios.GetScenarioById(run->ScenarioId) : nullptr;
    return scenario && ShowsDialog(*scenario, Phase().DialogId);
  }
  void OnEvent(const DialogFinishEvent& event) override {
    if (event.DialogId == Phase().DialogId) FinishPhase();
  }
};

// The quest does not wait for its end.
class RunScenarioQuestPhaseHandler final : public AQuestPhaseHandler<RunScenarioQuestPhaseConfig> {
  void ProcessPhase() override {
    ListStartedScenario(World(), Phase().ScenarioId);
    Need<IServerAdapter>().ServerSendMessage(RunScenarioNetworkMessage{Phase().ScenarioId});
    FinishPhase();
  }
};

class KillsQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<KillsQuestPhaseConfig, MonsterKillEvent> {
  void OnEvent(const MonsterKillEvent& event) override {
    if (event.MonsterType == Phase().MonsterType) AddPoints(1);
  }
};

class EquipSkinQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<EquipSkinQuestPhaseConfig, EquipSkinEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    OnEvent({World().Single<C_Skins>().SelectedId});
  }
  void OnEvent(const EquipSkinEvent& event) override {
    if (event.SkinId == Phase().SkinId) FinishPhase();
  }
};

}  // namespace

void RegisterStoryPhases(QuestPhaseHandlerRegistry& registry) {
  registry.Register<ShowDialogQuestPhaseHandler, WaitingFinishDialogQuestPhaseHandler,
                    RunScenarioQuestPhaseHandler, KillsQuestPhaseHandler, EquipSkinQuestPhaseHandler>();
}

}  // namespace Varnholt::Server

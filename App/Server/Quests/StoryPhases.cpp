#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

class ShowDialogQuestPhaseHandler final : public AQuestPhaseHandler<ShowDialogQuestPhaseConfig> {
  void ProcessPhase() override {
    Need<IServerAdapter>().ServerSendMessage(ShowDialogNetworkMessage{Phase().DialogId});
    FinishPhase();
  }
};

class WaitingFinishDialogQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<WaitingFinishDialogQuestPhaseConfig, DialogFinishEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    // The player left in the middle of it.
    if (isFromSave) Need<IServerAdapter>().ServerSendMessage(ShowDialogNetworkMessage{Phase().DialogId});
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

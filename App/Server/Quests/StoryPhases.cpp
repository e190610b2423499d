#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "Configs/GameConfig.h"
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

// Waits until a dialogue has been heard out. If a button or an obstacle begins it, that is up to the player.
class WaitingFinishDialogQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<WaitingFinishDialogQuestPhaseConfig, DialogFinishEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    // The player left in the middle of the dialogue, so it begins again.
    if (isFromSave && HasQuestStartedIt())
      Need<IServerAdapter>().ServerSendMessage(ShowDialogNetworkMessage{Phase().DialogId});
  }
  bool HasQuestStartedIt() const {
    // A sub-quest may wait for a dialogue that the whole quest began with.
    return std::ranges::any_of(FindPassedPhases(World(), World().SingleEntity<C_ActiveQuestTag>()),
                               [&](const auto* phase) { return Starts(*phase); });
  }
  bool Starts(const IQuestPhaseConfig& phase) const {
    if (const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(&phase))
      return talk->DialogId == Phase().DialogId;
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(&phase);
    const ScenariosConfig& scenarios = Need<ConfigManager>().GetGameConfig().ScenariosConfig;
    const ScenarioConfig* const scenario = run ? scenarios.GetScenarioById(run->ScenarioId) : nullptr;
    return scenario && scenario->ShowsDialog(Phase().DialogId);
  }
  void OnEvent(const DialogFinishEvent& event) override {
    if (event.DialogId == Phase().DialogId) FinishPhase();
  }
};

// Starts the scene, and does not wait for its end.
class RunScenarioQuestPhaseHandler final : public AQuestPhaseHandler<RunScenarioQuestPhaseConfig> {
  void ProcessPhase() override {
    ListStartedScenario(World(), Phase().ScenarioId);
    Need<IServerAdapter>().ServerSendMessage(RunScenarioNetworkMessage{Phase().ScenarioId});
    FinishPhase();
  }
};

// Whether there were monsters of this type on the maps where quests go on, and none of them can come any
// more.
bool AreAllGone(Engine::World& world, MonsterType type) {
  for (auto [entity, monster, state] : world.Query<const C_MonsterConfig, const C_MonsterState>()) {
    const bool isGone = monster.Config->HasOnlyOneLife && state.State == MonsterState::WasDead;
    if (monster.Config->Type == type && !isGone) return false;
  }
  const std::vector<MonsterSerializable> saved = ServicesOf(world).Need<IStorageManager>().LoadAllMonsters();
  const MapConfig* const current = world.Single<C_CurrentMapConfig>().MapConfig;
  bool wereAny = false;
  const auto isAwaited = [&](const MapConfig& map, const MonsterConfig& monster) {
    if (monster.Type != type) return false;
    wereAny = true;
    // Monsters of the map that is played are counted in its world.
    if (&map == current) return false;
    return !monster.HasOnlyOneLife || !std::ranges::any_of(saved, [&](const MonsterSerializable& record) {
      return record.MapId == map.Id && record.Id == monster.Id && record.State == MonsterState::WasDead;
    });
  };
  for (const std::shared_ptr<MapConfig>& map :
       ServicesOf(world).Need<ConfigManager>().GetGameConfig().MapConfigs) {
    if (map->MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests)) continue;
    for (const MonsterConfig& monster : map->Monsters)
      if (isAwaited(*map, monster)) return false;
    for (const LockableObjectConfig& object : map->LockableObjects)
      if (object.MonsterSpawner && isAwaited(*map, object.MonsterSpawner->MonsterConfig)) return false;
  }
  return wereAny;
}

class KillsQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<KillsQuestPhaseConfig, MonsterKillEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    if (AreAllGone(World(), Phase().MonsterType)) FinishPhase();
  }
  void OnEvent(const MonsterKillEvent& event) override {
    if (event.MonsterType != Phase().MonsterType) return;
    AddPoints(1);
    if (AreAllGone(World(), Phase().MonsterType)) FinishPhase();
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

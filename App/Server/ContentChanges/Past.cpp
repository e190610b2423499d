#include "App/Server/ContentChanges/Past.h"

#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// The phases that a running quest has behind it, and those of its sub-quests.
void AddPassedPhases(std::vector<const IQuestPhaseConfig*>& list, const GameSerializable& save,
                     const QuestSerializable& quest, const QuestConfigBase& config) {
  const size_t count = config.Phases.size();
  const size_t passed =
      quest.State < QuestState::Completed ? std::min(static_cast<size_t>(quest.Phase.Idx), count) : count;
  AddPhases(list, config.Phases, passed);
  const auto* const parallel =
      passed < count ? dynamic_cast<const ParallelSubQuestPhaseConfig*>(config.Phases[passed].get())
                     : nullptr;
  if (!parallel) return;
  for (size_t i = 0; i < std::min(quest.SubQuests.size(), parallel->Quests.size()); ++i) {
    const QuestSerializable* const part =
        FindFirst(save.AllQuests, &QuestSerializable::ObjectId, quest.SubQuests[i]);
    if (part) AddPassedPhases(list, save, *part, parallel->Quests[i]);
  }
}

void AddQuests(Past& past, const GameSerializable& save, const QuestTreeConfig& tree) {
  const QuestSerializable& active = *save.ActiveQuest;
  const QuestLocator now = ResolveQuestLocator(tree, active.QuestLocator);
  const bool isRewarded = active.State == QuestState::Collected;
  for (const QuestConfig* const quest : FindDoneQuests(tree, now, isRewarded)) {
    AddPhases(past.Phases, quest->Phases, quest->Phases.size());
    past.Gifts.insert(past.Gifts.end(), quest->Rewards.begin(), quest->Rewards.end());
  }
  const QuestConfig* const running = isRewarded ? nullptr : tree.GetQuestConfig(now);
  if (running) AddPassedPhases(past.Phases, save, active, *running);
}

void AddResults(std::vector<SceneResult>& results, const ScenarioConfig& scene) {
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) results.push_back(phase->Result());
}

// An obstacle whose scene begins whenever the hero comes to it. No save tells whether he has seen that scene,
// but he has if one of his quests waited for it.
struct Talker {
  FullIdTag Obstacle;
  const ScenarioConfig* Scene;

  bool IsAwaitedBy(const IQuestPhaseConfig* phase) const {
    const auto* const talk = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(phase);
    if (talk) return Scene->ShowsDialog(talk->DialogId);
    const auto* const visit = dynamic_cast<const WaitingInteractionWithObjectQuestPhaseConfig*>(phase);
    return visit && visit->ObjectId == Obstacle;
  }
};

std::vector<Talker> FindTalkers(const GameConfig& config) {
  std::vector<Talker> talkers;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const ObstacleConfig& obstacle : map->Obstacles) {
      const auto* const talk =
          dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(obstacle.AdditionalConfig.get());
      if (talk && talk->Scenario) talkers.push_back({obstacle.FullIdTag, talk->Scenario.Get()});
    }
  }
  return talkers;
}

template <class Giving, class Phase>
void AddGifts(Past& past, const Phase& phase) {
  if (const auto* const giving = dynamic_cast<const Giving*>(&phase))
    past.Gifts.insert(past.Gifts.end(), giving->Resources.begin(), giving->Resources.end());
}

void AddQuestScene(Past& past, const GameSerializable& save, const ScenarioConfig& scene) {
  AddResults(past.Results, scene);
  // A scene that was cut off is still going to give its resources.
  if (std::ranges::count(save.StartedScenariosSerializable.ScenarioIds, scene.Id)) return;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases)
    AddGifts<GiveResourceFromObject_ScenarioPhaseConfig>(past, *phase);
}

void AddQuestResults(Past& past, const GameSerializable& save, const GameConfig& config,
                     const std::vector<Talker>& talkers) {
  for (const IQuestPhaseConfig* const phase : past.Phases) {
    past.Results.push_back(phase->Result());
    AddGifts<GiveResourceFromObjectQuestPhaseConfig>(past, *phase);
    if (const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(phase)) {
      const ScenarioConfig* const scene = config.ScenariosConfig.GetScenarioById(run->ScenarioId);
      if (scene) AddQuestScene(past, save, *scene);
    }
    for (const Talker& talker : talkers)
      if (talker.IsAwaitedBy(phase)) AddResults(past.Results, *talker.Scene);
  }
}

// The scenes of talkers for whom no quest waits. The hero may have seen them at any time.
void AddTalks(Past& past, const QuestTreeConfig& tree, const std::vector<Talker>& talkers) {
  std::vector<const IQuestPhaseConfig*> all;
  QuestLocator place{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = tree.GetNextQuest(place))
    AddPhases(all, quest->Phases, quest->Phases.size());
  for (const Talker& talker : talkers) {
    if (std::ranges::none_of(all, [&](const auto* phase) { return talker.IsAwaitedBy(phase); }))
      AddResults(past.UndatedResults, *talker.Scene);
  }
}

// The scenes that begin with what the hero opens or uses on one map.
class ObjectScenes {
 public:
  ObjectScenes(Past& past, StorageManager& storage, const MapConfig& map)
      : _past(past), _storage(storage), _map(map) {}

  void Add() {
    for (const HexConfig& hex : _map.HexField) {
      const std::string& token = hex.OnUnlockHexToken;
      if ((!hex.OnUnlockScenario && token.empty()) ||
          !IsOpen<HexSerializable>(hex, "HexId", hex.Coords.ToId()))
        continue;
      AddPlayed(hex.OnUnlockScenario);
      if (!token.empty()) _past.Results.push_back({.Trace = Trace::Token, .Token = token});
    }
    for (const LockableObjectConfig& object : _map.LockableObjects) {
      if (!object.OnUnlockScenario && !object.InteractionAreaScenario) continue;
      const bool isOpen = IsOpen<LockableObjectSerializable>(object, "Id", object.FullIdTag.Id);
      isOpen ? AddPlayed(object.InteractionAreaScenario) : AddPossible(object.InteractionAreaScenario);
      if (isOpen) AddPlayed(object.OnUnlockScenario);
    }
    for (const InteractionButtonConfig& button : _map.InteractionButtons) {
      const auto saved = Find<InteractionButtonSerializable>("Id", button.FullIdTag.Id);
      if (saved && saved->IsUsed) AddPlayed(button.Scenario);
    }
  }

 private:
  template <class Record, class Id>
  std::optional<Record> Find(const char* key, const Id& id) {
    return _storage.Find<Record>({{"MapId", _map.Id}, {key, id}});
  }
  // Nobody pays for free land and free machines, so nobody has seen their scenes.
  template <class Record, class Id>
  bool IsOpen(const LockableConfig& lockable, const char* key, const Id& id) {
    if (!lockable.IsLocked()) return false;
    const std::optional<Record> saved = Find<Record>(key, id);
    return saved && saved->IsUnlocked;
  }

  void AddPlayed(const ScenarioRef& scene) {
    if (scene) AddResults(_past.Results, *scene);
    AddPossible(scene);
  }
  void AddPossible(const ScenarioRef& scene) {
    if (scene) AddResults(_past.UndatedResults, *scene);
  }

  Past& _past;
  StorageManager& _storage;
  const MapConfig& _map;
};

}  // namespace

Past FindPast(StorageManager& storage, const GameSerializable& save, const GameConfig& config) {
  Past past;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) ObjectScenes(past, storage, *map).Add();
  if (save.ActiveQuest) AddQuests(past, save, config.QuestTreeConfig);
  const std::vector<Talker> talkers = FindTalkers(config);
  AddTalks(past, config.QuestTreeConfig, talkers);
  AddQuestResults(past, save, config, talkers);
  return past;
}

}  // namespace Varnholt::Server

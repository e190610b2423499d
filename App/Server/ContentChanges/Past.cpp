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
  ObjectScenes(Past& past, StorageManager& storage, const GameConfig& config, const MapConfig& map)
      : _past(past), _storage(storage), _config(config), _map(map) {}

  void Add() {
    for (const HexConfig& hex : _map.HexField) {
      const std::string& token = hex.OnUnlockHexToken;
      if ((!hex.OnUnlockScenario && token.empty()) || !IsPaid(hex)) continue;
      AddPlayed(hex.OnUnlockScenario);
      if (!token.empty()) _past.Results.push_back({.Trace = Trace::Token, .Token = token});
    }
    for (const LockableObjectConfig& object : _map.LockableObjects) {
      if (!object.OnUnlockScenario && !object.InteractionAreaScenario) continue;
      const bool isPaid = IsPaid(object);
      isPaid ? AddPlayed(object.InteractionAreaScenario) : AddPossible(object.InteractionAreaScenario);
      if (isPaid) AddPlayed(object.OnUnlockScenario);
    }
    for (const InteractionButtonConfig& button : _map.InteractionButtons) {
      const auto saved =
          _storage.Find<InteractionButtonSerializable>({{"MapId", _map.Id}, {"Id", button.FullIdTag.Id}});
      if (saved && saved->IsUsed) AddPlayed(button.Scenario);
    }
  }

 private:
  // Nobody pays for free land and free machines, so nobody has seen their scenes.
  bool IsPaid(const LockableConfig& lockable) {
    return lockable.IsLocked() && HasOpened(_storage, _config, lockable.FullIdTag);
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
  const GameConfig& _config;
  const MapConfig& _map;
};

template <class Record, class Id>
bool IsUnlocked(StorageManager& storage, const std::string& map, const char* key, const Id& id) {
  const std::optional<Record> saved = storage.Find<Record>({{"MapId", map}, {key, id}});
  return saved && saved->IsUnlocked;
}

}  // namespace

bool HasOpened(StorageManager& storage, const GameConfig& config, const FullIdTag& lockable) {
  const auto& [map, type, id] = lockable;
  if (type == ObjectType::Teleport) return IsUnlocked<TeleportSerializable>(storage, map, "Id", id);
  if (type != ObjectType::Hex) return IsUnlocked<LockableObjectSerializable>(storage, map, "Id", id);
  const HexConfig* const hex = FindFirst(config.GetMapConfig(map).HexField, &HexConfig::FullIdTag, lockable);
  return hex && IsUnlocked<HexSerializable>(storage, map, "HexId", hex->Coords.ToId());
}

Past FindPast(StorageManager& storage, const GameSerializable& save, const GameConfig& config) {
  Past past;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs)
    ObjectScenes(past, storage, config, *map).Add();
  if (save.ActiveQuest) AddQuests(past, save, config.QuestTreeConfig);
  const std::vector<Talker> talkers = FindTalkers(config);
  AddTalks(past, config.QuestTreeConfig, talkers);
  AddQuestResults(past, save, config, talkers);
  return past;
}

}  // namespace Varnholt::Server

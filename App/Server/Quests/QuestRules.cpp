#include "App/Server/Quests/QuestRules.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestTime.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestPointers.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void Save(Engine::World& world, Engine::Entity quest) {
  ServicesOf(world).Need<IStorageManager>().SaveData(quest);
}

const QuestLocator& LocatorOf(Engine::World& world, Engine::Entity quest) {
  return world.At<C_QuestLocator>(quest).Locator;
}

// Gives the play time until the quest was completed.
float StopClock(Engine::World& world, Engine::Entity quest) {
  C_QuestTime& time = world.At<C_QuestTime>(quest);
  if (auto* const storage = ServicesOf(world).Get<StorageManager>()) {
    storage->SaveGameTime(GameTimeType::SaveTime, world.GetClock().UtcNow());
    time.Duration += CalculateQuestTime(storage->GetAllSortedGameTimes(), time.StartAt);
  }
  return time.Duration;
}

}  // namespace

void QuestPhaseHandler::AddPoints(int points) {
  C_ActiveQuestPhase& phase = _world->At<C_ActiveQuestPhase>(_quest);
  if (phase.IsFinished) return;
  points = std::min(points, FullProgress() - phase.ProgressPoints);
  if (points > 0) {
    phase.ProgressPoints += points;
    int& total = _world->At<C_QuestProgressPoints>(_quest).ProgressPoints;
    total += points;
    SendToOtherSide(*_world, SetQuestProgressNetworkMessage{LocatorOf(*_world, _quest), total});
  }
  phase.IsFinished = IsDone();
  Save(*_world, _quest);
}

bool QuestPhaseHandler::IsDone() const {
  return _world->At<C_ActiveQuestPhase>(_quest).ProgressPoints >= FullProgress();
}

void StartQuestPhase(Engine::World& world, Engine::Entity quest, bool isFromSave) {
  if (world.At<C_QuestState>(quest).State != QuestState::InProgress) return;
  C_ActiveQuestPhase& phase = world.At<C_ActiveQuestPhase>(quest);
  const auto& phases = world.At<C_QuestConfig>(quest).Config->Phases;
  Save(world, quest);
  if (phase.Idx >= static_cast<int>(phases.size())) return SetQuestState(world, quest, QuestState::Completed);
  phase.Handler = BuildQuestPhaseHandler(*phases[phase.Idx]);
  phase.Handler->SetData(world, quest);
  if (!phase.IsFinished) phase.Handler->OnStartPhase(isFromSave);
}

void ProcessQuest(Engine::World& world, Engine::Entity quest) {
  if (world.At<C_QuestState>(quest).State != QuestState::InProgress) return;
  C_ActiveQuestPhase& phase = world.At<C_ActiveQuestPhase>(quest);
  if (!phase.IsFinished) phase.Handler->ProcessPhase();
  if (!phase.IsFinished) return;
  phase.Handler->OnFinishPhase();
  phase = {.Idx = phase.Idx + 1};
  StartQuestPhase(world, quest, false);
}

void AddPhases(std::vector<const IQuestPhaseConfig*>& list,
               const std::vector<std::shared_ptr<IQuestPhaseConfig>>& phases, size_t count) {
  for (size_t i = 0; i < std::min(count, phases.size()); ++i) {
    list.push_back(phases[i].get());
    const auto* const parallel = dynamic_cast<const ParallelSubQuestPhaseConfig*>(phases[i].get());
    if (!parallel) continue;
    for (const QuestConfigBase& quest : parallel->Quests) AddPhases(list, quest.Phases, quest.Phases.size());
  }
}

std::vector<const QuestConfig*> FindDoneQuests(const QuestTreeConfig& tree, const QuestLocator& active,
                                               bool isActiveDone) {
  std::vector<const QuestConfig*> done;
  QuestLocator place{.LineIdx = active.LineIdx, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = tree.GetNextQuest(place)) {
    if (place > active || (place == active && !isActiveDone)) break;
    done.push_back(quest);
  }
  return done;
}

std::vector<std::string> ListDoneQuests(const QuestTreeConfig& tree, const QuestLocator& active,
                                        bool isActiveDone, const std::vector<std::string>& before) {
  std::vector<std::string> done;
  for (const QuestConfig* const quest : FindDoneQuests(tree, active, isActiveDone))
    done.push_back(quest->DescriptionKey);
  const std::string& running = tree.GetQuestConfig(active)->DescriptionKey;
  for (const std::string& key : before)
    if (key != running && !std::ranges::count(done, key)) done.push_back(key);
  return done;
}

std::vector<std::string> ListInterruptedQuests(const QuestTreeConfig& tree, const QuestLocator& active,
                                               bool isActiveDone, const std::vector<std::string>& done,
                                               std::vector<std::string> before) {
  for (const QuestConfig* const quest : FindDoneQuests(tree, active, isActiveDone))
    std::erase(before, quest->DescriptionKey);
  std::erase(before, tree.GetQuestConfig(active)->DescriptionKey);
  if (isActiveDone)
    std::erase_if(before, [&](const std::string& key) { return std::ranges::count(done, key) > 0; });
  return before;
}

std::optional<QuestLocator> FindNextQuest(const QuestTreeConfig& tree, const QuestLocator& quest,
                                          const std::vector<std::string>& done) {
  const auto isDone = [&](const QuestLocator& place) {
    return std::ranges::count(done, tree.GetQuestConfig(place)->DescriptionKey) > 0;
  };
  QuestLocator next = quest;
  if (!tree.GetNextQuest(next)) return std::nullopt;
  for (QuestLocator after = next; isDone(next) && tree.GetNextQuest(after);) next = after;
  return next;
}

std::vector<const IQuestPhaseConfig*> FindPassedPhases(Engine::World& world, Engine::Entity quest) {
  std::vector<const IQuestPhaseConfig*> passed;
  const auto& phases = world.At<C_QuestConfig>(quest).Config->Phases;
  // What was completed stays completed, also when an update adds phases.
  const bool isDone = world.At<C_QuestState>(quest).State >= QuestState::Completed;
  const int count = world.At<C_ActiveQuestPhase>(quest).Idx;
  AddPhases(passed, phases, isDone ? phases.size() : static_cast<size_t>(count));
  if (!world.IsEnabled<CS_SubQuest>(quest)) return passed;
  for (const CS_SubQuest& part : world.At<CS_SubQuest>(quest)) {
    const std::vector<const IQuestPhaseConfig*> ofPart = FindPassedPhases(world, part.SubQuest);
    passed.insert(passed.end(), ofPart.begin(), ofPart.end());
  }
  return passed;
}

void HidePointersTo(Engine::World& world, const FullIdTag& land) {
  const GameConfig& config = ServicesOf(world).Need<ConfigManager>().GetGameConfig();
  const QuestLocator& active = LocatorOf(world, world.SingleEntity<C_ActiveQuestTag>());
  for (const FullIdTag& pointer : config.QuestTreeConfig.GetQuestConfig(active)->Pointers) {
    if (pointer.MapId == land.MapId && MarksLand(config.GetMapConfig(land.MapId), pointer, land))
      SendToOtherSide(world,
                      HideQuestPointerNetworkMessage{.TargetFullIdTag = pointer, .HasLandRisen = true});
  }
}

bool IsUsedUp(IStorageManager& storage, const FullIdTag& deposit) {
  return std::ranges::any_of(storage.LoadNonRecoverableDeposits(deposit.MapId), [&](const auto& saved) {
    return saved.Hp <= 0 && std::to_string(saved.Id) == deposit.Id;
  });
}

void SetQuestState(Engine::World& world, Engine::Entity quest, QuestState state) {
  const QuestLocator& locator = LocatorOf(world, quest);
  world.At<C_QuestState>(quest).State = state;
  const bool isActiveDone = state == QuestState::Completed && world.Has<C_ActiveQuestTag>(quest);
  SendToOtherSide(world,
                  SetQuestStateNetworkMessage{locator, state, isActiveDone ? StopClock(world, quest) : 0});
  Save(world, quest);
  ServicesOf(world).Need<EventManager>().Publish(ChangedQuestStatusEvent{locator, state});
}

}  // namespace Varnholt::Server

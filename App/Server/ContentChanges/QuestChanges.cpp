#include <cstdlib>

#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/ContentChanges/LostQuest.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/EntityRecords.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/StoryPlace.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// A release may count goods in another way. What is counted already stays.
bool IsSameTask(const std::string& type, const std::string& other) {
  const auto asksForGoods = [](const std::string& phase) {
    return phase == "GatherResource" || phase == "GetResource" || phase == "HasResource";
  };
  return type == other || (asksForGoods(type) && asksForGoods(other));
}

// Older saves know only the place of the running phase. Others look for the nearest one of its type, and
// begin the quest anew when there is none.
void FindPhase(DefaultQuestPhaseSerializable& phase, const QuestConfigBase& config) {
  std::optional<int> found;
  if (phase.Type.empty()) found = std::max(phase.Idx, 0);
  for (int i = 0; !phase.Type.empty() && i < static_cast<int>(config.Phases.size()); ++i) {
    const bool isNearer = !found || std::abs(i - phase.Idx) < std::abs(*found - phase.Idx);
    if (isNearer && IsSameTask(config.PhaseType(i), phase.Type)) found = i;
  }
  if (found) {
    phase.Idx = *found;
  } else {
    phase = {};
  }
  phase.Type = config.PhaseType(phase.Idx);
}

// Goes back to the first phase that came into the quest when the hero was past it, if what it asks for still
// stands on a map.
void FindMissedPhase(StorageManager& storage, DefaultQuestPhaseSerializable& phase,
                     const QuestConfigBase& config) {
  const auto isMissed = [&](const IQuestPhaseConfig* part) {
    const auto* const wanted = dynamic_cast<const GatherNonRecoverableDepositQuestPhaseConfig*>(part);
    return wanted && !IsUsedUp(storage, wanted->FullIdTag);
  };
  for (int i = 0; i < phase.Idx; ++i) {
    std::vector<const IQuestPhaseConfig*> parts;
    AddPhases(parts, config.Phases, static_cast<size_t>(i) + 1);
    if (std::ranges::any_of(parts, isMissed)) phase = {.Idx = i, .Type = config.PhaseType(i)};
  }
}

void ForgetSubQuests(StorageManager& storage, QuestSerializable& quest) {
  for (const Engine::ObjectId& id : quest.SubQuests) storage.Delete<QuestSerializable>(id);
  quest.SubQuests.clear();
}

void SettlePhases(StorageManager& storage, GameSerializable& save, QuestSerializable& quest,
                  const QuestConfigBase& config);

// Returns the points of all sub-quests together.
int SettleSubQuests(StorageManager& storage, GameSerializable& save, const QuestSerializable& quest,
                    const std::vector<QuestConfigBase>& configs) {
  int points = 0;
  for (size_t i = 0; i < std::min(quest.SubQuests.size(), configs.size()); ++i) {
    const auto part = std::ranges::find(save.AllQuests, quest.SubQuests[i], &QuestSerializable::ObjectId);
    if (part == save.AllQuests.end()) continue;
    SettlePhases(storage, save, *part, configs[i]);
    storage.Save(*part);
    points += part->ProgressPoints;
  }
  return points;
}

// What a phase asks for may have become less than what is done already.
void SettlePhases(StorageManager& storage, GameSerializable& save, QuestSerializable& quest,
                  const QuestConfigBase& config) {
  if (quest.State != QuestState::InProgress) return;
  DefaultQuestPhaseSerializable& phase = quest.Phase;
  FindPhase(phase, config);
  FindMissedPhase(storage, phase, config);
  const size_t passed = std::min(static_cast<size_t>(phase.Idx), config.Phases.size());
  const IQuestPhaseConfig* const running =
      passed < config.Phases.size() ? config.Phases[passed].get() : nullptr;
  if (const auto* const parallel = dynamic_cast<const ParallelSubQuestPhaseConfig*>(running)) {
    phase.ProgressPoints = SettleSubQuests(storage, save, quest, parallel->Quests);
  } else {
    ForgetSubQuests(storage, quest);
    const int asked = running ? running->FullProgress() : 0;
    phase.ProgressPoints = std::min(phase.ProgressPoints, asked);
    phase.IsFinished |= asked > 0 && phase.ProgressPoints == asked;
  }
  quest.ProgressPoints = phase.ProgressPoints;
  for (size_t i = 0; i < passed; ++i) quest.ProgressPoints += config.Phases[i]->FullProgress();
}

// The quests of the line that the hero follows, and their description keys.
struct Story {
  std::vector<QuestLocator> Quests;
  std::vector<std::string> Keys;

  Story(const QuestTreeConfig& tree, const std::string& lineName) {
    if (tree.QuestLines.empty()) return;
    const QuestLineConfig* const line = tree.GetLine(lineName);
    const int index = line ? static_cast<int>(line - tree.QuestLines.data()) : 0;
    QuestLocator next{.LineIdx = index, .GroupIdx = 0, .BlockIdx = 0};
    while (const QuestConfig* const quest = tree.GetNextQuest(next)) {
      Quests.push_back(next);
      Keys.push_back(quest->DescriptionKey);
    }
  }

  // The end of the story if it lacks the quest.
  size_t Find(const std::string& key) const { return std::ranges::find(Keys, key) - Keys.begin(); }
};

// Where the hero goes on once he is back at a quest: on it, or on the next one if he has done it. The end of
// the story if that lacks the quest.
size_t FindWayBack(const Story& story, const QuestTreeConfig& tree, const std::string& key,
                   const std::vector<std::string>& done) {
  const size_t place = story.Find(key);
  if (place == story.Keys.size() || !std::ranges::count(done, key)) return place;
  const std::optional<QuestLocator> next = FindNextQuest(tree, story.Quests[place], done);
  return next ? static_cast<size_t>(next->GlobalIdx) : story.Keys.size();
}

// Finds where the hero goes on in today's story. He is never led past a quest that he has begun, whatever
// releases without it he has played meanwhile.
size_t FindPlace(const Story& story, const QuestTreeConfig& tree, QuestSerializable& quest) {
  const std::string running = quest.State != QuestState::Collected ? quest.QuestLocator.Key : "";
  if (!running.empty()) quest.Interrupted.push_back(running);
  size_t last = story.Keys.size();
  for (const std::string& key : quest.Interrupted)
    last = std::min(last, FindWayBack(story, tree, key, quest.Done));
  return FindPlaceInStory(story.Keys, quest.Done, running, last);
}

// Puts the hero where he goes on in today's story. There he begins a quest, or has done all of them.
void SettlePlace(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  QuestSerializable& quest = *save.ActiveQuest;
  const Story story(config.QuestTreeConfig, quest.QuestLocator.LineName);
  if (story.Keys.empty()) return;
  const size_t place = FindPlace(story, config.QuestTreeConfig, quest);
  const bool isEnd = place == story.Keys.size();
  const size_t index = isEnd ? place - 1 : place;
  const std::string his = quest.QuestLocator.Key;
  if (isEnd != (quest.State == QuestState::Collected) || story.Keys[index] != his) {
    if (quest.State == QuestState::Completed) {
      GiveDueReward(storage, save, config, quest.DueRewards);
      quest.Done.push_back(his);
    }
    ForgetSubQuests(storage, quest);
    quest = {.ObjectId = quest.ObjectId,
             .State = isEnd ? QuestState::Collected : QuestState::InProgress,
             .IsActiveQuest = true,
             .Done = std::move(quest.Done),
             .Interrupted = std::move(quest.Interrupted),
             .StartTime = Engine::Application::Current().GetClock().UtcNow()};
  }
  const QuestLocator& active = story.Quests[index];
  quest.QuestLocator = ToSavedLocator(config.QuestTreeConfig, active);
  quest.Done = ListDoneQuests(config.QuestTreeConfig, active, isEnd, quest.Done);
  quest.Interrupted =
      ListInterruptedQuests(config.QuestTreeConfig, active, isEnd, quest.Done, quest.Interrupted);
}

}  // namespace

void SettleQuest(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  const bool isLost = !save.ActiveQuest;
  if (isLost) {
    std::vector<std::string> behind = FindQuestsBehind(storage, config);
    if (behind.empty()) return;
    // He goes on like who has finished the story: with what is not behind him.
    save.ActiveQuest = {.State = QuestState::Collected, .IsActiveQuest = true, .Done = std::move(behind)};
  }
  QuestSerializable& quest = *save.ActiveQuest;
  const QuestTreeConfig& tree = config.QuestTreeConfig;
  const std::string before = Engine::ToJsonText(quest, Engine::JsonForm::Document);
  // A quest without a key is only known by its place.
  if (isLost || !quest.QuestLocator.Key.empty()) SettlePlace(storage, save, config);
  const QuestConfig* const active = tree.GetQuestConfig(ResolveQuestLocator(tree, quest.QuestLocator));
  if (!active) return;
  SettlePhases(storage, save, quest, *active);
  if (Engine::ToJsonText(quest, Engine::JsonForm::Document) != before) storage.Save(quest);
}

}  // namespace Varnholt::Server

#pragma once

#include <string>
#include <vector>

#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Statistics.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// Where a quest stands, in words that still lead to it when the tree has changed.
struct QuestLocatorSerializable {
  static const Engine::Record& Description();
  std::string LineName;
  std::string GroupName;
  std::string BlockName;
  int QuestIdx = 0;
  int SubQuestIdx = -1;
  // The description key of the quest. It counts more than the place, which is all that the oldest saves know.
  std::string Key;
  // The place that the names lead to; never saved.
  QuestLocator Locator;
};

struct DefaultQuestPhaseSerializable {
  static const Engine::Record& Description();
  bool IsFinished = false;
  int ProgressPoints = 0;
  int Idx = 0;
  // As in the design data: "Kills". Older saves do not know it.
  std::string Type;
};

struct QuestSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  QuestState State = QuestState::None;
  int ProgressPoints = 0;
  DefaultQuestPhaseSerializable Phase;
  QuestLocatorSerializable QuestLocator;
  bool IsActiveQuest = false;
  // Only the active quest knows the next three.
  //
  // The description keys of all quests that lie behind the hero, done or jumped over, also of those that the
  // story no longer has.
  std::vector<std::string> Done;
  // The description keys of the quests from which another release has led the hero away, until he is back.
  std::vector<std::string> Interrupted;
  // The reward that waits for the player, also in case that the story changes.
  std::vector<ItemAmount> DueRewards;
  // The ids of the sub-quests' documents.
  std::vector<Engine::ObjectId> SubQuests;
  // UTC.
  Engine::DateTime StartTime;
  // Seconds of play until the map was last loaded.
  float Duration = 0;
};

struct TutorialSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  TutorialType TutorialId = TutorialType::None;
  bool IsComplete = false;
  int Phase = 0;
  // What the tutorial itself wants to remember.
  std::string Data;
};

struct StartedScenariosSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::vector<std::string> ScenarioIds;
};

struct StatisticSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::vector<StatisticElement> Statistics;
};

}  // namespace Varnholt::Common

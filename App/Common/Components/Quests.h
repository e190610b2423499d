#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"
#include "Engine/Records/Enum.h"
#include "Vocabulary/QuestLocator.h"

namespace Varnholt::Common {

struct QuestConfigBase;
struct QuestTreeConfig;
class IQuestPhaseHandler;

DESCRIBED_ENUM(QuestState, None = 0, NotStarted = 1, InProgress = 2, Completed = 3, Collected = 4);
DESCRIBED_ENUM(TutorialType, None = 0, OpenGearChest = 1, ApplyGear = 2, UseWorkshop = 3);

struct C_QuestTreeTag {};
struct C_QuestTreeConfig {
  const QuestTreeConfig* Config = nullptr;
};
struct C_QuestTag {};
struct C_QuestConfig {
  const QuestConfigBase* Config = nullptr;
};
struct C_QuestLocator {
  static const Engine::Record& Description();
  QuestLocator Locator;
};
struct C_QuestState {
  static const Engine::Record& Description();
  QuestState State = QuestState::None;
};
struct C_QuestProgressPoints {
  static const Engine::Record& Description();
  int ProgressPoints = 0;
};
struct C_QuestTime {
  static const Engine::Record& Description();
  Engine::DateTime StartAt;
  // Seconds of play.
  float Duration = 0;
};
struct C_ActiveQuestTag {};
// The description keys of the quests that lay behind the hero when the map was opened.
struct C_DoneQuests {
  static constexpr auto Kind = Engine::Class;
  std::vector<std::string> Keys;
  // See QuestSerializable.
  std::vector<std::string> Interrupted;
};
struct C_ActiveQuestPhase {
  static constexpr auto Kind = Engine::Class;
  static const Engine::Record& Description();
  // Plays the phase. Null on the client.
  std::shared_ptr<IQuestPhaseHandler> Handler;
  int ProgressPoints = 0;
  bool IsFinished = false;
  int Idx = 0;
};
struct CS_SubQuest {
  static constexpr auto Kind = Engine::Buffer | Engine::Enableable;
  Engine::Entity SubQuest;
};

struct C_TutorialState {
  static const Engine::Record& Description();
  int Phase = 0;
  bool IsComplete = false;
  TutorialType TutorialId = TutorialType::None;
  std::string Data;
};
// Scenarios that have started and not finished.
struct C_StartedScenariosData {
  static const Engine::Record& Description();
  std::vector<std::string> ScenarioIds;
};

}  // namespace Varnholt::Common

#pragma once

#include "Configs/Quests/QuestTreeConfig.h"
#include "Configs/Scenarios/SceneResult.h"
#include "Vocabulary/EnumTypes.h"

// The phases that a quest can have. Data name them without their ending: {"type": "EquipSkin", "SkinId": 3}.
// A phase without points is only passed through.
namespace Varnholt::Common {

struct IQuestPhaseConfig {
  static const Engine::Family& Members();
  virtual ~IQuestPhaseConfig() = default;
  // The number of points at which the phase is done.
  virtual int FullProgress() const { return 0; }
  // What the phase itself leaves behind; a scene that it begins tells for itself.
  virtual SceneResult Result() const { return {}; }
  // The land or the thing that it wants open; null when it waits for something else.
  virtual const FullIdTag* ToOpen() const { return nullptr; }
};

// For tools, the amount is the tier, for outfits their id.
struct ResourcesQuestPhaseConfig : IQuestPhaseConfig {
  static const Engine::Record& Description();
  ItemAmountSerializable Resource;
  int FullProgress() const override;
};
// Counts what the hero gets from now on, however he comes by it.
struct GetResourceQuestPhaseConfig final : ResourcesQuestPhaseConfig {
  static const Engine::Record& Description();
};
// Counts what the hero takes out of deposits from now on.
struct GatherResourceQuestPhaseConfig final : ResourcesQuestPhaseConfig {
  static const Engine::Record& Description();
};
// What the hero already has counts.
struct HasResourceQuestPhaseConfig final : ResourcesQuestPhaseConfig {
  static const Engine::Record& Description();
};
struct GatherNonRecoverableDepositQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  int Amount = 1;
  int FullProgress() const override { return Amount; }
};
struct KillsQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  Common::MonsterType MonsterType{};
  int Amount = 0;
  int FullProgress() const override { return Amount; }
};
struct EquipSkinQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  int SkinId = 0;
  int FullProgress() const override { return 1; }
};

struct UnlockLockableQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag LockableId;
  int FullProgress() const override { return 1; }
  const FullIdTag* ToOpen() const override { return &LockableId; }
};
// Also waits until the player has seen the hex rise.
struct UnlockHexWithAnimationQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag LockableId;
  int FullProgress() const override { return 1; }
  const FullIdTag* ToOpen() const override { return &LockableId; }
};

struct WaitingInteractionWithObjectQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag ObjectId;
};
struct WaitingMinDistanceToObjectQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag ObjectId;
  float MinDistanceToObject = 0;
  bool HasImpactToProgress = true;
  int FullProgress() const override { return HasImpactToProgress ? 1 : 0; }
};
struct WaitingFinishDialogQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  std::string DialogId;
  bool HasImpactToProgress = true;
  int FullProgress() const override { return HasImpactToProgress ? 1 : 0; }
};

struct ShowDialogQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  std::string DialogId;
};
struct RunScenarioQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  std::string ScenarioId;
};
struct GiveTokenQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  std::string Token;
  SceneResult Result() const override { return {.Trace = Trace::Token, .Token = Token}; }
};
struct GiveResourceFromObjectQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  ItemAmounts Resources;
  FullIdTag ObjectId;
};
struct HideQuestPointerQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag TargetId;
};
struct SetInteractionAreaVisibilityOnObjectQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag ObjectFullId;
  bool IsVisible = false;
  SceneResult Result() const override { return {Trace::AreaShown, ObjectFullId, IsVisible}; }
};
struct TurnoffMapObjectQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  SceneResult Result() const override { return SceneResult::OfTurningOff(FullIdTag); }
};

// Several quests side by side, in any order.
struct ParallelSubQuestPhaseConfig final : IQuestPhaseConfig {
  static const Engine::Record& Description();
  std::vector<QuestConfigBase> Quests;
  int FullProgress() const override;
};

}  // namespace Varnholt::Common

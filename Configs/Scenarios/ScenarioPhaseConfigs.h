#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "Configs/Items/FullIdTag.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Scenarios/SceneResult.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Motion/Ease.h"

namespace Engine {
class Family;
class Record;
}  // namespace Engine

// The phases that a scenario can have. Data name them without their ending: {"type": "Fade", "FadeIn": true}.
namespace Varnholt::Common {

struct IScenarioPhaseConfig {
  static const Engine::Family& Members();
  virtual ~IScenarioPhaseConfig() = default;
  // What the phase leaves behind.
  virtual SceneResult Result() const { return {}; }
};

// --- the screen

struct Fade_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  bool FadeIn = false;
  float DurationInSeconds = 0;
};
struct SetHUDVisibility_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  bool IsVisible = false;
  bool WithAnimation = false;
};
struct SetUserInputEnabled_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  bool IsEnabled = false;
};
struct ShowDialog_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  std::string DialogId;
};

// --- waiting

struct WaitingFinishDialog_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  std::string DialogId;
};
struct WaitingForSeconds_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  float DelayInSeconds = 0;
};
struct WaitingLockableUnlock_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag LockableId;
};

// --- the hero

struct GiveResourceFromObject_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  ItemAmounts Resources;
  FullIdTag ObjectId;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};
struct GiveToken_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  std::string Token;
  SceneResult Result() const override { return {.Trace = Trace::Token, .Token = Token}; }
};
struct SetHeroAttackable_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  bool IsAttackable = false;
};
struct SetHeroPoint_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  // Anywhere on the hex in whose middle he is to stand.
  glm::vec3 Position{0};
  // Changes nothing: he goes on looking where he did.
  glm::vec3 Rotation{0};
  SceneResult Result() const override { return {Trace::Unsaved}; }
};
struct SetHeroVisibility_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  bool IsVisible = false;
};
struct WalkHeroTo_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  glm::vec3 Position{0};
  // He has arrived when the squared distance is below this.
  float Accuracy = 0;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};

// --- objects of the map

struct ChangeObstaclePosition_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag ObstacleFullIdTag;
  // The number of one of the object's other places; -1 for the first one.
  int16_t TransformIndex = 0;
  SceneResult Result() const override {
    return {.Trace = Trace::ObstaclePlace, .Object = ObstacleFullIdTag, .Place = TransformIndex};
  }
};
struct ChangeStateableObstacleState_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  int StateIdx = 0;
  SceneResult Result() const override {
    return {.Trace = Trace::ObstacleState, .Object = FullIdTag, .State = StateIdx};
  }
};
struct EnableMonster_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag MonsterId;
  SceneResult Result() const override { return {Trace::MonsterAwake, MonsterId, true}; }
};
struct SetCameraStaticTargetActivity_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  bool IsActive = false;
};
struct SetCollidersActivity_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  bool IsActive = false;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};
struct SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  bool IsVisible = false;
  SceneResult Result() const override { return {Trace::AreaShown, FullIdTag, IsVisible}; }
};
struct SetMaterialAlphaOnObstacleView_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  FullIdTag ObstacleId;
  float FinishAlpha = 0;
  // Seconds.
  float Duration = 0;
};
struct SetUnitPeacefulState_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  bool IsPeaceful = false;
  SceneResult Result() const override { return {Trace::MonsterPeaceful, FullIdTag, IsPeaceful}; }
};
struct TurnoffMapObject_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  SceneResult Result() const override { return SceneResult::OfTurningOff(FullIdTag); }
};

// --- flights: of the landing module, and of the rocket

struct DoorLandingModuleControl_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  bool NeedOpen = false;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};
struct LandModule_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  // The height that it comes from.
  float YFrom = 0;
  float Duration = 0;
  Engine::Ease Ease;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};
struct RocketTakeOff_ScenarioPhaseConfig final : IScenarioPhaseConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  // The height that it goes to.
  float YTo = 0;
  float Duration = 0;
  Engine::Ease Ease;
  SceneResult Result() const override { return {Trace::Unsaved}; }
};

}  // namespace Varnholt::Common

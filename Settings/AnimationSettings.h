#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "Engine/Motion/Ease.h"

namespace Engine {
class Record;
}

// How things on the map move. All durations are seconds.
namespace Varnholt::Common {

DESCRIBED_ENUM(ResourceAnimationType, MineDeposit = 0, UnlockPlatform = 1, Printer3DReward = 2);

// Things that fly: up in a little spray, then to their target.
struct FlyingResourceSettings {
  static const Engine::Record& Description();

  // However much there is, no more than this many fly.
  int MaxResourceAmount = 5;
  float HighestY = 3;
  // How far along the way to a platform the highest point lies.
  float HighestPointYFactor = 0.8f;
  // The highest point strays by up to this much.
  glm::vec3 HighestPointDeltaVector{1};
  float AscentDuration = 0.5f;
  Engine::Ease AscentEase = Engine::Ease::OutQuad;
  float MoveToTargetDuration = 0.5f;
  Engine::Ease MoveToTargetEase = Engine::Ease::InQuad;
};

// How a deposit moves when it is hit.
struct ResourceDepositMiningAnimationSettings {
  static const Engine::Record& Description();

  float RotateDuration = 0.04f;
  int RotateLoopsCount = 2;
  float ScaleUpDuration = 0.1f;
  glm::vec3 MaxScale{1.1f};
  float ScaleBackDuration = 0.22f;
  float DurationToSetupSavedRotation = 0.5f;
};
struct ResourceDepositIdleAnimationSettings {
  static const Engine::Record& Description();

  float IdleDuration = 2;
  int IdleLoopCount = 2;
};
// How deposits grow back, and how chests appear.
struct GrowingAnimationSettings {
  static const Engine::Record& Description();

  glm::vec3 ScaleStartValue{0.05f};
  float ScaleFirstValue = 1;
  float ScaleFirstDuration = 0.3f;
  // Heights that follow one another.
  std::vector<float> ScaleYSequence{1.2f, 0.9f, 1};
  float ScaleYSequenceDuration = 0.5f;

  // The time for each of the heights.
  float ScaleYSequenceStepDuration() const {
    return ScaleYSequence.empty() ? 0 : ScaleYSequenceDuration / static_cast<float>(ScaleYSequence.size());
  }
};
struct ResourceDepositDisappearingAnimationSettings {
  static const Engine::Record& Description();

  float OpenLidAnimationDuration = 0;
  float DelayBeforeDissolveInSeconds = 2;
  Engine::Ease OpenLidAnimationEase = Engine::Ease::InOutSine;
};
struct ResourceDepositAnimationSettings {
  static const Engine::Record& Description();

  Common::ResourceDepositMiningAnimationSettings ResourceDepositMiningAnimationSettings;
  Common::ResourceDepositIdleAnimationSettings ResourceDepositIdleAnimationSettings;
  GrowingAnimationSettings ResourceDepositGrowingAnimationSettings;
  Common::ResourceDepositDisappearingAnimationSettings ResourceDepositDisappearingAnimationSettings;
};

struct ResourceAnimationSettings {
  static const Engine::Record& Description();

  FlyingResourceSettings MineResourceAnimationSettings;
  FlyingResourceSettings UnlockHexAnimationSettings;
  FlyingResourceSettings Printer3DRewardResourceAnimationSettings;
  Common::ResourceDepositAnimationSettings ResourceDepositAnimationSettings;

  const FlyingResourceSettings& GetResourceAnimationSettings(ResourceAnimationType type) const;
};

// The arrow over what a quest asks for.
struct QuestPointerSettings {
  static const Engine::Record& Description();

  // Nothing depends on it.
  float LookingTime = 1.5f;
  // The arrow bobs this far, and takes so long for each way.
  float Magnitude = 0.5f;
  float AnimationTime = 0.5f;
};

}  // namespace Varnholt::Common

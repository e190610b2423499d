/*
 * Describes the animation settings as records, from single movements up to the groups that contain
 * them, and picks the flight settings for a kind of resource animation. The names listed must
 * match the members of the structs.
 */
#include "Settings/AnimationSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(FlyingResourceSettings, MaxResourceAmount, HighestY, HighestPointYFactor, HighestPointDeltaVector,
         AscentDuration, AscentEase, MoveToTargetDuration, MoveToTargetEase);
// A deposit that shook for ever would never grow back.
DESCRIBE_WITH(ResourceDepositMiningAnimationSettings, .AtLeast("RotateLoopsCount", 0), RotateDuration,
              RotateLoopsCount, ScaleUpDuration, MaxScale, ScaleBackDuration, DurationToSetupSavedRotation);
DESCRIBE(ResourceDepositIdleAnimationSettings, IdleDuration, IdleLoopCount);
// The time for a single height is not described, as it is worked out from these two: 0.5 seconds
// over the three default heights gives about 0.17 each.
DESCRIBE(GrowingAnimationSettings, ScaleStartValue, ScaleFirstValue, ScaleFirstDuration, ScaleYSequence,
         ScaleYSequenceDuration);
DESCRIBE(ResourceDepositDisappearingAnimationSettings, OpenLidAnimationDuration, DelayBeforeDissolveInSeconds,
         OpenLidAnimationEase);
DESCRIBE(ResourceDepositAnimationSettings, ResourceDepositMiningAnimationSettings,
         ResourceDepositIdleAnimationSettings, ResourceDepositGrowingAnimationSettings,
         ResourceDepositDisappearingAnimationSettings);
// The first three share one type but are separate objects, so each kind of flight can be tuned
// without changing the others.
DESCRIBE(ResourceAnimationSettings, MineResourceAnimationSettings, UnlockHexAnimationSettings,
         Printer3DRewardResourceAnimationSettings, ResourceDepositAnimationSettings);
DESCRIBE(QuestPointerSettings, LookingTime, Magnitude, AnimationTime);

// Gives a reference into this object, so it must not outlive these settings.
const FlyingResourceSettings& ResourceAnimationSettings::GetResourceAnimationSettings(
    ResourceAnimationType type) const {
  switch (type) {
    case ResourceAnimationType::MineDeposit: return MineResourceAnimationSettings;
    case ResourceAnimationType::Printer3DReward: return Printer3DRewardResourceAnimationSettings;
    // Serves UnlockPlatform, and also any value outside the enumeration, so that there is always
    // something to return.
    default: return UnlockHexAnimationSettings;
  }
}

}  // namespace Varnholt::Common

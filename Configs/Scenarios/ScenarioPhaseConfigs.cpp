#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

#define DESCRIBE_PHASE(Kind, ...) DESCRIBE_WITH(Kind##_ScenarioPhaseConfig, .FullName(#Kind), __VA_ARGS__)

DESCRIBE_PHASE(Fade, FadeIn, DurationInSeconds);
DESCRIBE_PHASE(SetHUDVisibility, IsVisible, WithAnimation);
DESCRIBE_PHASE(SetUserInputEnabled, IsEnabled);
DESCRIBE_PHASE(ShowDialog, DialogId);
DESCRIBE_PHASE(WaitingFinishDialog, DialogId);
DESCRIBE_PHASE(WaitingForSeconds, DelayInSeconds);
DESCRIBE_PHASE(WaitingLockableUnlock, LockableId);
DESCRIBE_PHASE(GiveResourceFromObject, Resources, ObjectId);
DESCRIBE_PHASE(GiveToken, Token);
DESCRIBE_PHASE(SetHeroAttackable, IsAttackable);
DESCRIBE_PHASE(SetHeroPoint, Position, Rotation);
DESCRIBE_PHASE(SetHeroVisibility, IsVisible);
DESCRIBE_PHASE(WalkHeroTo, Position, Accuracy);
DESCRIBE_PHASE(ChangeObstaclePosition, ObstacleFullIdTag, TransformIndex);
DESCRIBE_WITH(ChangeStateableObstacleState_ScenarioPhaseConfig,
              .FullName("ChangeStateableObstacleState").AtLeast("StateIdx", 0), FullIdTag, StateIdx);
DESCRIBE_PHASE(EnableMonster, MonsterId);
DESCRIBE_PHASE(SetCameraStaticTargetActivity, FullIdTag, IsActive);
DESCRIBE_PHASE(SetCollidersActivity, FullIdTag, IsActive);
DESCRIBE_PHASE(SetInteractionAreaVisibilityOnObject, FullIdTag, IsVisible);
DESCRIBE_PHASE(SetMaterialAlphaOnObstacleView, ObstacleId, FinishAlpha, Duration);
DESCRIBE_PHASE(SetUnitPeacefulState, FullIdTag, IsPeaceful);
DESCRIBE_PHASE(TurnoffMapObject, FullIdTag);
DESCRIBE_PHASE(DoorLandingModuleControl, FullIdTag, NeedOpen);
DESCRIBE_PHASE(LandModule, FullIdTag, YFrom, Duration, Ease);
DESCRIBE_PHASE(RocketTakeOff, FullIdTag, YTo, Duration, Ease);

DESCRIBE_FAMILY(IScenarioPhaseConfig, Fade_ScenarioPhaseConfig, SetHUDVisibility_ScenarioPhaseConfig,
                SetUserInputEnabled_ScenarioPhaseConfig, ShowDialog_ScenarioPhaseConfig,
                WaitingFinishDialog_ScenarioPhaseConfig, WaitingForSeconds_ScenarioPhaseConfig,
                WaitingLockableUnlock_ScenarioPhaseConfig, GiveResourceFromObject_ScenarioPhaseConfig,
                GiveToken_ScenarioPhaseConfig, SetHeroAttackable_ScenarioPhaseConfig,
                SetHeroPoint_ScenarioPhaseConfig, SetHeroVisibility_ScenarioPhaseConfig,
                WalkHeroTo_ScenarioPhaseConfig, ChangeObstaclePosition_ScenarioPhaseConfig,
                ChangeStateableObstacleState_ScenarioPhaseConfig, EnableMonster_ScenarioPhaseConfig,
                SetCameraStaticTargetActivity_ScenarioPhaseConfig, SetCollidersActivity_ScenarioPhaseConfig,
                SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig,
                SetMaterialAlphaOnObstacleView_ScenarioPhaseConfig, SetUnitPeacefulState_ScenarioPhaseConfig,
                TurnoffMapObject_ScenarioPhaseConfig, DoorLandingModuleControl_ScenarioPhaseConfig,
                LandModule_ScenarioPhaseConfig, RocketTakeOff_ScenarioPhaseConfig);

}  // namespace Varnholt::Common

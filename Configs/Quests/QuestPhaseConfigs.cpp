#include "Configs/Quests/QuestPhaseConfigs.h"

#include "Configs/Monsters/MonsterType.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

#define DESCRIBE_PHASE(Kind, ...) DESCRIBE_WITH(Kind##QuestPhaseConfig, .FullName(#Kind), __VA_ARGS__)
#define DESCRIBE_RESOURCES_PHASE(Kind) \
  DESCRIBE_WITH(Kind##QuestPhaseConfig, .FullName(#Kind).Inherits<ResourcesQuestPhaseConfig>())

DESCRIBE(ResourcesQuestPhaseConfig, Resource);
DESCRIBE_RESOURCES_PHASE(GetResource);
DESCRIBE_RESOURCES_PHASE(GatherResource);
DESCRIBE_RESOURCES_PHASE(HasResource);
DESCRIBE_PHASE(GatherNonRecoverableDeposit, FullIdTag, Amount);
DESCRIBE_PHASE(Kills, MonsterType, Amount);
DESCRIBE_PHASE(EquipSkin, SkinId);
DESCRIBE_PHASE(UnlockLockable, LockableId);
DESCRIBE_PHASE(UnlockHexWithAnimation, LockableId);
DESCRIBE_PHASE(WaitingInteractionWithObject, ObjectId);
DESCRIBE_PHASE(WaitingMinDistanceToObject, ObjectId, MinDistanceToObject, HasImpactToProgress);
DESCRIBE_PHASE(WaitingFinishDialog, DialogId, HasImpactToProgress);
DESCRIBE_PHASE(ShowDialog, DialogId);
DESCRIBE_PHASE(RunScenario, ScenarioId);
DESCRIBE_PHASE(GiveToken, Token);
DESCRIBE_PHASE(GiveResourceFromObject, Resources, ObjectId);
DESCRIBE_PHASE(HideQuestPointer, TargetId);
DESCRIBE_PHASE(SetInteractionAreaVisibilityOnObject, ObjectFullId, IsVisible);
DESCRIBE_PHASE(TurnoffMapObject, FullIdTag);
DESCRIBE_WITH(ParallelSubQuestPhaseConfig, .FullName("ParallelSubQuests"), Quests);

DESCRIBE_FAMILY(IQuestPhaseConfig, GetResourceQuestPhaseConfig, GatherResourceQuestPhaseConfig,
                HasResourceQuestPhaseConfig, GatherNonRecoverableDepositQuestPhaseConfig,
                KillsQuestPhaseConfig, EquipSkinQuestPhaseConfig, UnlockLockableQuestPhaseConfig,
                UnlockHexWithAnimationQuestPhaseConfig, WaitingInteractionWithObjectQuestPhaseConfig,
                WaitingMinDistanceToObjectQuestPhaseConfig, WaitingFinishDialogQuestPhaseConfig,
                ShowDialogQuestPhaseConfig, RunScenarioQuestPhaseConfig, GiveTokenQuestPhaseConfig,
                GiveResourceFromObjectQuestPhaseConfig, HideQuestPointerQuestPhaseConfig,
                SetInteractionAreaVisibilityOnObjectQuestPhaseConfig, TurnoffMapObjectQuestPhaseConfig,
                ParallelSubQuestPhaseConfig);

int ResourcesQuestPhaseConfig::FullProgress() const {
  return TraitsOf(Resource.ItemType).IsHadOnce ? 1 : Resource.Amount;
}

int ParallelSubQuestPhaseConfig::FullProgress() const {
  int progress = 0;
  for (const QuestConfigBase& quest : Quests) progress += quest.FullQuestProgress();
  return progress;
}

}  // namespace Varnholt::Common

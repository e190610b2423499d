#include "App/Common/Saves/QuestSaves.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(QuestLocatorSerializable, .Transient("Locator"), LineName, GroupName, BlockName, QuestIdx,
              SubQuestIdx, Key, Locator);
DESCRIBE(DefaultQuestPhaseSerializable, IsFinished, ProgressPoints, Idx, Type);
DESCRIBE_WITH(QuestSerializable, .DocumentId("ObjectId"), ObjectId, State, ProgressPoints, Phase,
              QuestLocator, IsActiveQuest, Done, Interrupted, DueRewards, SubQuests, StartTime, Duration);
DESCRIBE_WITH(TutorialSerializable, .DocumentId("ObjectId"), ObjectId, TutorialId, IsComplete, Phase, Data);
DESCRIBE_WITH(StartedScenariosSerializable, .DocumentId("ObjectId"), ObjectId, ScenarioIds);
DESCRIBE_WITH(StatisticSerializable, .DocumentId("ObjectId"), ObjectId, Statistics);

}  // namespace Varnholt::Common

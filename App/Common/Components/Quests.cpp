#include "App/Common/Components/Quests.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_QuestLocator, Locator);
DESCRIBE(C_QuestState, State);
DESCRIBE(C_QuestProgressPoints, ProgressPoints);
DESCRIBE(C_QuestTime, StartAt, Duration);
DESCRIBE(C_ActiveQuestPhase, ProgressPoints, IsFinished, Idx);
DESCRIBE(C_TutorialState, Phase, IsComplete, TutorialId, Data);
DESCRIBE(C_StartedScenariosData, ScenarioIds);

}  // namespace Varnholt::Common

/*
 * Lists the fields of the dialog, scenario and tutorial messages for bytes; dialogs and scenarios
 * travel as their ids only, without any content.
 */
#include "App/Common/Messages/ScenarioMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ShowDialogNetworkMessage, DialogId);
DESCRIBE(DialogFinishedNetworkMessage, DialogId);
DESCRIBE(RunScenarioNetworkMessage, ScenarioId);
DESCRIBE(StartScenarioNetworkMessage, ScenarioId);
DESCRIBE(FinishScenarioNetworkMessage, ScenarioId);
DESCRIBE(TutorialStateNetworkMessage, TutorialId, Phase, IsComplete, Data);

}  // namespace Varnholt::Common

/*
 * Lists the fields that the quest messages carry as bytes. A message without fields, such as
 * QuestContentEndNetworkMessage, consists of its number alone: that it arrives is all it says.
 */
#include "App/Common/Messages/QuestMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(RequestActiveQuestNetworkMessage);
DESCRIBE(SetActiveQuestNetworkMessage, QuestLocator);
DESCRIBE(QuestContentEndNetworkMessage);
DESCRIBE(SetQuestProgressNetworkMessage, QuestLocator, Progress);
DESCRIBE(SetQuestStateNetworkMessage, QuestLocator, State, Duration);
DESCRIBE(CollectQuestRewardRequestNetworkMessage, QuestId);
DESCRIBE(HideQuestPointerNetworkMessage, TargetFullIdTag, HasLandRisen);

}  // namespace Varnholt::Common

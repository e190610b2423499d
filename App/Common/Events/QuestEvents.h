#pragma once

#include <string>

#include "App/Common/Components/Quests.h"
#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Common {

struct ChangedQuestStatusEvent {
  Common::QuestLocator QuestLocator;
  QuestState Status = QuestState::None;
};
// What the active quest wants next lies on another map.
struct NeedMoveToMapForCompleteQuestEvent {
  std::string MapId;
};
struct DialogFinishEvent {
  std::string DialogId;
};
struct InteractionWithObjectEvent {
  FullIdTag ObjectFullIdTag;
};

}  // namespace Varnholt::Common

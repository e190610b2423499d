#pragma once

#include "App/Common/Components/Quests.h"
#include "App/Common/Messages/Message.h"
#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Common {

// Nobody sends it: the server tells of the quest by itself on each map.
struct RequestActiveQuestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
struct SetActiveQuestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::QuestLocator QuestLocator;
};
// No quest is left.
struct QuestContentEndNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct SetQuestProgressNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::QuestLocator QuestLocator;
  int Progress = Unset;
};
struct SetQuestStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::QuestLocator QuestLocator;
  QuestState State = QuestState::None;
  // Seconds of play, once the quest is completed.
  float Duration = 0;
};
struct CollectQuestRewardRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int QuestId = Unset;
};
struct HideQuestPointerNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // What the pointer points at.
  FullIdTag TargetFullIdTag;
  // Only its mark has to go, because the land has come up. The quest still leads there.
  bool HasLandRisen = false;
};

}  // namespace Varnholt::Common

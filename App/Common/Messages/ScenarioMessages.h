/*
 * Passes the control of dialogs and scenarios back and forth by id. The client receives the
 * messages that show a dialog or run a scenario, and the server receives those that report a
 * dialog as finished or a scenario as started or finished. The state of a tutorial goes to the
 * server only.
 */
#pragma once

#include <string>

#include "App/Common/Components/Quests.h"
#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

// Dialogs, scenarios and tutorials.

struct ShowDialogNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::string DialogId;
};
struct DialogFinishedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string DialogId;
};
struct RunScenarioNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::string ScenarioId;
};
struct StartScenarioNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string ScenarioId;
};
struct FinishScenarioNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string ScenarioId;
};
struct TutorialStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  TutorialType TutorialId = TutorialType::None;
  // Starts at -1, so that phase 0 can be told from a phase that was never set.
  int Phase = -1;
  bool IsComplete = false;
  std::string Data;
};

}  // namespace Varnholt::Common

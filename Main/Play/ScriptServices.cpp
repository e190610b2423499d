#include <fmt/core.h>

#include <stdexcept>

#include "Engine/App/Application.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

Engine::ServiceEnding TakeEnding(ScriptWords& words) {
  using Kind = Engine::ServiceEnding::Kind;
  Engine::ServiceEnding ending;
  if (words.TakeIf("after")) ending.Seconds = words.TakeNumber("SECONDS");
  const std::string how = words.Take("How it ends");
  if (how == "gives") {
    ending.Text = words.TakeRest("VALUE");
  } else if (how == "fails") {
    ending.How = Kind::Failure;
    if (!words.IsAtEnd()) ending.Text = words.TakeRest("TEXT");
  } else if (how == "cancels") {
    ending.How = Kind::Cancelled;
  } else if (how == "waits") {
    ending.How = Kind::Waiting;
  } else if (how == "asks") {
    ending.How = Kind::Asking;
  } else if (how != "succeeds") {
    throw std::runtime_error(fmt::format("No call ends with \"{}\"", how));
  }
  return ending;
}

}  // namespace

ScriptStep Service(ScriptWords& words, ScriptPlayer& player) {
  const std::string operation = words.Take("OPERATION");
  const std::string subject = words.TakeIf("of") ? words.Take("SUBJECT") : "";
  const bool isNow = words.TakeIf("now");
  return [&calls = player.Game.GetServiceCalls(), operation, subject, isNow, ending = TakeEnding(words)] {
    if (!isNow) {
      calls.Set(operation, ending, subject);
    } else if (!calls.End(operation, ending, subject)) {
      throw std::runtime_error(fmt::format("No call of {} waits", operation));
    }
    return true;
  };
}

}  // namespace Varnholt::ScriptCommands

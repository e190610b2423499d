#pragma once

#include <gmock/gmock.h>

#include <set>

#include "App/DebugPages/DebugProvider.h"
#include "Main/Play/ScriptCommands.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {

using Lines = std::vector<std::string>;

// The lines that are new, with a plus, after those that are gone, with a minus.
inline Lines Changes(const Lines& before, const Lines& after) {
  Lines changes;
  const auto addMissing = [&changes](const Lines& lines, const Lines& others, const char* sign) {
    std::multiset<std::string> known(others.begin(), others.end());
    for (const std::string& line : lines) {
      const auto found = known.find(line);
      found == known.end() ? changes.push_back(sign + line) : void(known.erase(found));
    }
  };
  addMissing(before, after, "- ");
  addMissing(after, before, "+ ");
  return changes;
}

// A journey that tests play with the commands of play scripts.
class PlayedGame : public testing::Test {
 protected:
  // Begins the journey, or goes on with it so many hours later.
  void Start(double hoursLater) {
    _run.reset();
    _run.emplace(_folder.Path(), _hours += hoursLater);
    DebugProvider::AddTo(_run->App.GetScene().Root());
    Do("until playing");
    Wait(5);
  }
  void Do(const std::string& command) {
    ScriptWords words(command);
    ScriptPlayer player{_run->App};
    ASSERT_TRUE(_run->Until(MakeScriptStep(words, player), 600)) << command;
    // A journey to another map begins with the next frame.
    _run->Frame();
  }
  void Wait(double seconds) {
    for (double time = 0; time < seconds; time += 0.1) _run->App.RunFrame(0.1);
  }

  Engine::TemporaryFolder _folder;
  double _hours = 0;
  std::optional<GameRun> _run;
};

}  // namespace Varnholt

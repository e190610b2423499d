#include "Main/Play/ScriptCommands.h"

#include <fmt/core.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <stdexcept>

#include "App/Game/StartUp/SaveWarning.h"
#include "Engine/App/Application.h"
#include "Engine/Records/NearestNames.h"
#include "Engine/Scene/Camera.h"
#include "Main/Host/Host.h"
#include "Main/Host/Options.h"
#include "Main/Play/Listener.h"

namespace Varnholt {
namespace {

struct Command {
  std::string_view Usage;
  ScriptStep (*Make)(ScriptWords&, ScriptPlayer&);
};

const std::map<std::string, Command, std::less<>> AllCommands = {
    {"until", {"until playing|talking [SECONDS]", &ScriptCommands::Until}},
    {"wait", {"wait SECONDS", &ScriptCommands::Wait}},
    {"frames", {"frames N", &ScriptCommands::Frames}},
    {"stick", {"stick X Y for SECONDS", &ScriptCommands::Stick}},
    {"walk", {"walk X Z [within R] [for SECONDS]", &ScriptCommands::Walk}},
    {"open", {"open HEX|OBJECT [for SECONDS]", &ScriptCommands::Open}},
    {"fetch", {"fetch AMOUNT ITEM [for SECONDS]", &ScriptCommands::Fetch}},
    {"improve", {"improve TOOL [for SECONDS]", &ScriptCommands::Improve}},
    {"quest", {"quest [all|until NAME] [for SECONDS]", &ScriptCommands::Quest}},
    {"fight", {"fight MONSTER|all [carefully] [for SECONDS]", &ScriptCommands::Fight}},
    {"touch", {"touch down|move|up FINGER X Y", &ScriptCommands::Touch}},
    {"tap", {"tap PATH  or  tap X Y", &ScriptCommands::Tap}},
    {"expect", {"expect PATH TEXT", &ScriptCommands::Expect}},
    {"close", {"close", &ScriptCommands::Close}},
    {"clock", {"clock +DURATION  or  clock DATE-TIME", &ScriptCommands::Clock}},
    {"network", {"network on|off", &ScriptCommands::Network}},
    {"service",
     {"service OPERATION [of SUBJECT] [now] [after SECONDS] "
      "succeeds|gives VALUE|fails [TEXT]|cancels|waits|asks",
      &ScriptCommands::Service}},
    {"cheat", {"cheat PANEL/ROW [= TEXT]", &ScriptCommands::Cheat}},
    {"pause", {"pause", &ScriptCommands::Pause}},
    {"resume", {"resume", &ScriptCommands::Resume}},
    {"zoom", {"zoom UNITS", &ScriptCommands::Zoom}},
    {"screenshot", {"screenshot FILE.png", &ScriptCommands::Screenshot}},
    {"look", {"look NAME", &ScriptCommands::Look}},
    {"film", {"film FOLDER every SECONDS COMMAND", &ScriptCommands::Film}},
    {"measure", {"measure COMMAND", &ScriptCommands::Measure}},
    {"dump", {"dump client|server FILE.json", &ScriptCommands::Dump}},
    {"tree", {"tree FILE.json", &ScriptCommands::Tree}},
    {"restart", {"restart", &ScriptCommands::Restart}},
    {"quit", {"quit", &ScriptCommands::Quit}},
    {"kill", {"kill", &ScriptCommands::Kill}},
};

// Does something once.
ScriptStep Once(std::function<void()> action) {
  return [action = std::move(action)] {
    action();
    return true;
  };
}

// "90", "90s", "15m", "2h", "1d" and these one after the other: "1h30m".
double ParseDuration(const std::string& text) {
  constexpr std::pair<char, double> units[] = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
  double seconds = 0;
  size_t begin = 0;
  while (begin < text.size()) {
    const size_t end = std::min(text.find_first_of("smhd", begin), text.size());
    const std::optional<double> number = ParseNumber(text.substr(begin, end - begin));
    if (!number) break;
    double factor = 1;
    for (const auto& [letter, length] : units) {
      if (end < text.size() && text[end] == letter) factor = length;
    }
    seconds += *number * factor;
    begin = end + 1;
  }
  if (text.empty() || begin < text.size()) {
    throw std::runtime_error(fmt::format("\"{}\" is no duration such as 90, 15m or 1h30m", text));
  }
  return seconds;
}

}  // namespace

ScriptStep MakeScriptStep(ScriptWords& words, ScriptPlayer& player) {
  const std::string name = words.Take("A command");
  const auto command = AllCommands.find(name);
  if (command == AllCommands.end()) {
    std::vector<std::string> names;
    for (const auto& [known, one] : AllCommands) names.push_back(known);
    std::string nearest;
    for (const std::string& near : Engine::NearestNames(name, std::move(names)))
      nearest += fmt::format("\n  {}", AllCommands.at(near).Usage);
    throw std::runtime_error("There is no such command; the nearest are" + nearest);
  }
  try {
    ScriptStep step = command->second.Make(words, player);
    words.ExpectEnd();
    return step;
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{} ({})", error.what(), command->second.Usage));
  }
}

namespace ScriptCommands {

ScriptStep Until(ScriptWords& words, ScriptPlayer& player) {
  const std::string what = words.Take("What to wait for");
  if (what != "playing" && what != "talking") {
    throw std::runtime_error("One can only wait for \"playing\" and \"talking\"");
  }
  const double longest = words.IsAtEnd() ? 60 : words.TakeNumber("SECONDS");
  return [&game = player.Game, listener = Listener(player.Game), isTalkWanted = what == "talking", longest,
          waited = 0.0]() mutable {
    const std::function<bool()>& isPlaying = game.GetPlayedGame().IsPlaying;
    if (isTalkWanted ? Listener::FindTalk().has_value() : listener.HearOut() && isPlaying && isPlaying())
      return true;
    if (waited > longest)
      throw std::runtime_error(fmt::format("Still waiting after {} s{}", longest, TellOpenWindow()));
    waited += game.GetClock().FrameTime();
    return false;
  };
}

ScriptStep Wait(ScriptWords& words, ScriptPlayer& player) {
  return [&clock = player.Game.GetClock(), left = words.TakeNumber("SECONDS"), last = -1.0]() mutable {
    const double now = clock.SecondsSinceStart();
    // A slow machine has its time: the game moves on by no more than this a frame.
    if (last >= 0) left -= std::min(now - last, Engine::Clock::LongestFrame);
    last = now;
    return left <= 1e-6;
  };
}

ScriptStep Frames(ScriptWords& words, ScriptPlayer&) {
  return [left = words.TakeNumber("N")]() mutable { return left-- <= 0; };
}

ScriptStep Clock(ScriptWords& words, ScriptPlayer& player) {
  const std::string time = words.Take("TIME");
  if (!time.starts_with('+')) {
    return Once([&clock = player.Game.GetClock(), date = ParseTime(time)] { clock.SetUtc(date.Utc); });
  }
  return Once(
      [&clock = player.Game.GetClock(), seconds = ParseDuration(time.substr(1))] { clock.Pass(seconds); });
}

ScriptStep Network(ScriptWords& words, ScriptPlayer& player) {
  const std::string state = words.Take("on or off");
  if (state != "on" && state != "off") throw std::runtime_error("The network is on or off");
  return Once([&game = player.Game, isOn = state == "on"] { game.Info().IsOnline = isOn; });
}

ScriptStep Pause(ScriptWords&, ScriptPlayer& player) {
  return Once([&game = player.Game] {
    game.SetFocused(false);
    game.SetPaused(true);
  });
}

ScriptStep Resume(ScriptWords&, ScriptPlayer& player) {
  return Once([&game = player.Game] {
    game.SetPaused(false);
    game.SetFocused(true);
  });
}

ScriptStep Zoom(ScriptWords& words, ScriptPlayer&) {
  const double height = words.TakeNumber("UNITS");
  if (height <= 0) throw std::runtime_error("The picture must show something");
  return Once([height] {
    Engine::Camera* const camera = Engine::Camera::Main();
    if (!camera) throw std::runtime_error("There is no camera");
    camera->OrthographicSize = static_cast<float>(height / 2);
  });
}

ScriptStep Screenshot(ScriptWords& words, ScriptPlayer& player) {
  player.WantsPictures = true;
  return [&player, file = words.Take("FILE.png"), wasAsked = false]() mutable {
    if (!wasAsked) player.Device->SaveNextFrame(file);
    return std::exchange(wasAsked, true);
  };
}

ScriptStep Film(ScriptWords& words, ScriptPlayer& player) {
  player.WantsPictures = true;
  const std::filesystem::path folder = words.Take("FOLDER");
  if (!words.TakeIf("every")) throw std::runtime_error("\"every\" is missing");
  const double pause = words.TakeNumber("SECONDS");
  std::filesystem::create_directories(folder);
  return [&player, folder, pause, step = MakeScriptStep(words, player), next = 0.0, count = 0]() mutable {
    if (step()) return true;
    const double now = player.Game.GetClock().SecondsSinceStart();
    if (now < next) return false;
    next = now + pause;
    player.Device->SaveNextFrame(folder / fmt::format("{:04}.png", count++));
    return false;
  };
}

ScriptStep Restart(ScriptWords&, ScriptPlayer& player) {
  return Once([&game = player.Game] { game.Restart(); });
}

ScriptStep Quit(ScriptWords&, ScriptPlayer& player) {
  return [&game = player.Game] { return !Leave(game); };
}

ScriptStep Kill(ScriptWords&, ScriptPlayer&) {
  return [] {
    std::_Exit(0);
    return true;
  };
}

}  // namespace ScriptCommands
}  // namespace Varnholt

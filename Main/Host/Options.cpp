#include "Main/Host/Options.h"

#include <fmt/core.h>

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <stdexcept>

#include "Engine/Core/Clock.h"

namespace Varnholt {
namespace {

struct Option {
  std::string Name;
  // The text that follows the option's name. Empty for a switch.
  std::string Value;
  std::string Help;
  std::function<void(Options&, const std::string&)> Apply;
};

uint64_t ParseWholeNumber(const std::string& text) {
  uint64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc{} || *end) throw std::runtime_error(fmt::format("\"{}\" is no whole number", text));
  return number;
}

const std::vector<Option>& AllOptions() {
  static const std::vector<Option> options = {
      {"--data-dir", "FOLDER", "where saves and settings are kept",
       [](Options& options, const std::string& value) { options.DataFolder = value; }},
      {"--content", "FOLDER", "the game's data",
       [](Options& options, const std::string& value) { options.ContentFolder = value; }},
      {"--scene", "PREFAB", "show this prefab instead of the game",
       [](Options& options, const std::string& value) { options.Scene = value; }},
      {"--play", "FILE", "play by a script; see docs/adding-things.md",
       [](Options& options, const std::string& value) { options.Script = value; }},
      {"--play-from", "LINE", "leave out the lines of the script before this one",
       [](Options& options, const std::string& value) {
         options.FirstScriptLine = static_cast<int>(ParseWholeNumber(value));
       }},
      {"--headless", "", "without a window, as fast as the machine can; needs --play",
       [](Options& options, const std::string&) { options.IsHeadless = true; }},
      {"--screen", "SIZE",
       "as on a phone: 1170x2532, or 1170x2532-141-102 with what its notch and lower rim cover",
       [](Options& options, const std::string& value) { options.Screen = ParseScreen(value); }},
      {"--time", "TIME", "start the clock at a time such as 2025-03-07T14:00+01:00",
       [](Options& options, const std::string& value) { options.Start = ParseTime(value); }},
      {"--seed", "NUMBER", "the same chances in every run",
       [](Options& options, const std::string& value) { options.Seed = ParseWholeNumber(value); }},
      {"--offline", "", "as if there were no network",
       [](Options& options, const std::string&) { options.IsOffline = true; }},
      {"--remote-config", "FILE", "values that a server would send",
       [](Options& options, const std::string& value) { options.RemoteConfig = value; }},
      {"--help", "", "this list", [](Options& options, const std::string&) { options.WantsHelp = true; }},
  };
  return options;
}

std::filesystem::path DefaultDataFolder() {
  if (const char* const folder = std::getenv("XDG_DATA_HOME"))
    return std::filesystem::path(folder) / "varnholt";
  const char* const home = std::getenv("HOME");
  return std::filesystem::path(home ? home : ".") / ".local/share/varnholt";
}

}  // namespace

Options ParseOptions(std::span<char* const> arguments) {
  Options result;
  result.DataFolder = DefaultDataFolder();
  result.ContentFolder = VARNHOLT_CONTENT_DIR;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string name = arguments[i];
    const auto option = std::find_if(AllOptions().begin(), AllOptions().end(),
                                     [&](const Option& candidate) { return candidate.Name == name; });
    if (option == AllOptions().end()) throw std::runtime_error(fmt::format("There is no option {}", name));
    if (!option->Value.empty() && ++i == arguments.size()) {
      throw std::runtime_error(fmt::format("{} needs a {}", name, option->Value));
    }
    option->Apply(result, arguments[i]);
  }
  if (result.IsHeadless && result.Script.empty() && !result.WantsHelp) {
    throw std::runtime_error("--headless needs --play FILE: nobody else could end the game");
  }
  return result;
}

std::string OptionsHelp() {
  std::string text = "varnholt [OPTION]...\n\n";
  for (const Option& option : AllOptions()) {
    text += fmt::format("  {:<22}{}\n", option.Name + " " + option.Value, option.Help);
  }
  return text;
}

std::string ToTimeText(const Engine::Clock& clock) {
  std::string text = Engine::ToIsoText(clock.Now());
  text.pop_back();
  const int minutes = static_cast<int>((clock.Now() - clock.UtcNow()).Minutes());
  return text + fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                            std::abs(minutes) % 60);
}

Engine::Screen ParseScreen(const std::string& text) {
  int width = 0, height = 0, top = 0, bottom = 0, length = 0;
  std::sscanf(text.c_str(), "%5dx%5d%n-%5d-%5d%n", &width, &height, &length, &top, &bottom, &length);
  const bool isWhole = text.size() == static_cast<size_t>(length);
  if (!isWhole || width <= 0 || top < 0 || bottom < 0 || height <= top + bottom) {
    throw std::runtime_error(fmt::format("\"{}\" is no screen such as 1170x2532 or 1170x2532-141-102", text));
  }
  Engine::Screen screen;
  screen.Resize({width, height});
  screen.SafeMin.y = static_cast<float>(bottom);
  screen.SafeMax.y -= static_cast<float>(top);
  return screen;
}

Options::Time ParseTime(const std::string& text) {
  Options::Time time;
  // The digits without their zone are the local time.
  const std::string local = text.substr(0, text.find_first_of("Z+-", text.find('T')));
  Engine::DateTime localTime;
  if (!Engine::ParseIsoText(text, time.Utc) || !Engine::ParseIsoText(local, localTime)) {
    throw std::runtime_error(fmt::format("\"{}\" is no time such as 2025-03-07T14:00+01:00", text));
  }
  time.ZoneOffset = localTime - time.Utc;
  return time;
}

}  // namespace Varnholt

#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <string>

#include "Engine/App/Screen.h"
#include "Engine/Core/DateTime.h"

namespace Engine {
class Clock;
}

namespace Varnholt {

// What the player or developer asks for when starting the program.
struct Options {
  struct Time {
    Engine::DateTime Utc;
    Engine::TimeSpan ZoneOffset;
  };

  std::filesystem::path DataFolder;
  std::filesystem::path ContentFolder;
  std::string Scene = "Game";
  bool IsHeadless = false;
  // Without a screen of its own the game fills its window.
  std::optional<Engine::Screen> Screen;
  std::optional<Time> Start;
  std::optional<uint64_t> Seed;
  bool IsOffline = false;
  std::filesystem::path RemoteConfig;
  std::filesystem::path Script;
  // Where a script goes on after it has restarted the game.
  int FirstScriptLine = 1;
  bool WantsHelp = false;
};

// Throws with a message for the user.
Options ParseOptions(std::span<char* const> arguments);
std::string OptionsHelp();

// "1170x2532", or "1170x2532-141-102" with the heights that are covered at the top and at the bottom.
Engine::Screen ParseScreen(const std::string& text);
// "2025-03-07T14:00+01:00". Without a zone it is UTC.
Options::Time ParseTime(const std::string& text);
// The clock's time in that form.
std::string ToTimeText(const Engine::Clock& clock);

}  // namespace Varnholt

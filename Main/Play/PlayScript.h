#pragma once

#include <deque>
#include <filesystem>
#include <functional>
#include <string>

#include "Main/Play/Agreement.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt {

// A script that plays the game as a player would, one command a line; "#" begins a comment. What cannot be
// done ends the run with an error that names the line.
class PlayScript {
 public:
  PlayScript(const std::filesystem::path& file, Engine::Application& application, int firstLine = 1);

  // Whether the script will ask the host for pictures.
  bool WantsPictures() const { return _player.WantsPictures; }
  void BeginFrame(Host& host);
  bool IsOver() const { return _lines.empty(); }
  // The line at which the script goes on, also in another run.
  int Position() const { return _lines.empty() ? _lineCount + 1 : _lines.front().Number; }

 private:
  struct Line {
    // File, number and text, for errors.
    std::string Place;
    int Number;
    ScriptStep Do;
  };

  static void Guarded(const Line& line, const std::function<void()>& action);

  ScriptPlayer _player;
  Agreement _agreement;
  std::deque<Line> _lines;
  int _lineCount = 0;
};

}  // namespace Varnholt

#include "Main/Play/PlayScript.h"

#include <fmt/core.h>

#include <fstream>

#include "Engine/App/Application.h"
#include "Main/Host/Host.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt {

PlayScript::PlayScript(const std::filesystem::path& file, Engine::Application& application, int firstLine)
    : _player{application} {
  std::ifstream stream(file);
  if (!stream) throw std::runtime_error(fmt::format("{} cannot be read", file.string()));
  std::string text;
  while (std::getline(stream, text)) {
    ScriptWords words(text);
    if (++_lineCount < firstLine || words.IsEmpty()) continue;
    Line line{fmt::format("{}:{}: {}", file.string(), _lineCount, words.Line()), _lineCount, nullptr};
    Guarded(line, [&] { line.Do = MakeScriptStep(words, _player); });
    _lines.push_back(std::move(line));
  }
}

void PlayScript::BeginFrame(Host& host) {
  _player.Device = &host;
  while (!_lines.empty() && !_player.Game.ShallRestart()) {
    bool isDone = false;
    Guarded(_lines.front(), [&] {
      // Slow frames start the two sides apart. Whoever wants pictures may measure, too.
      if (host.HasEvenFrames() && !_player.WantsPictures) _agreement.Check(_player.Game);
      isDone = _lines.front().Do();
    });
    if (!isDone) return;
    _lines.pop_front();
  }
}

void PlayScript::Guarded(const Line& line, const std::function<void()>& action) {
  try {
    action();
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}: {}", line.Place, error.what()));
  }
}

}  // namespace Varnholt

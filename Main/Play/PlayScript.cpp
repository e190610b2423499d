#include "Main/Play/PlayScript.h"

#include <fmt/core.h>

#include <fstream>

#include "Main/Play/ScriptCommands.h"

namespace Varnholt {

PlayScript::PlayScript(const std::filesystem::path& file, Engine::Application& application)
    : _player{application} {
  std::ifstream stream(file);
  if (!stream) throw std::runtime_error(fmt::format("{} cannot be read", file.string()));
  std::string text;
  for (int number = 1; std::getline(stream, text); ++number) {
    ScriptWords words(text);
    if (words.IsEmpty()) continue;
    Line line{fmt::format("{}:{}: {}", file.string(), number, words.Line()), nullptr};
    Guarded(line, [&] { line.Do = MakeScriptStep(words, _player); });
    _lines.push_back(std::move(line));
  }
}

void PlayScript::BeginFrame(Host& host) {
  _player.Device = &host;
  while (!_lines.empty()) {
    bool isDone = false;
    Guarded(_lines.front(), [&] { isDone = _lines.front().Do(); });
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

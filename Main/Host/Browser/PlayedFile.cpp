#include "Main/Host/Browser/PlayedFile.h"

#include <emscripten.h>
#include <fmt/core.h>

#include "Engine/App/Application.h"
#include "Main/Play/PlayScript.h"

namespace Varnholt {

PlayedFile& PlayedFile::Current() {
  static PlayedFile current;
  return current;
}

void PlayedFile::Begin(const std::filesystem::path& file) {
  _state = "playing";
  try {
    _script = std::make_unique<PlayScript>(file, Engine::Application::Current());
  } catch (const std::exception& error) {
    _state = fmt::format("error: {}", error.what());
  }
}

void PlayedFile::BeginFrame(Host& host) {
  if (!_script) return;
  try {
    _script->BeginFrame(host);
    if (!_script->IsOver()) return;
    _state = "done";
  } catch (const std::exception& error) {
    _state = fmt::format("error: {}", error.what());
  }
  _script = nullptr;
}

}  // namespace Varnholt

extern "C" {

EMSCRIPTEN_KEEPALIVE void PlayFile(const char* path) {
  Varnholt::PlayedFile::Current().Begin(path);
}

EMSCRIPTEN_KEEPALIVE const char* PlayState() {
  return Varnholt::PlayedFile::Current().State().c_str();
}
}

#include <fmt/core.h>

#include <stdexcept>

#include "Engine/App/Application.h"
#include "Engine/Ui/Button.h"
#include "KW/DebugConsole/DebugConsoleElements.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

// Leads down by some of the names on the way: "MAIN/currency/Fuel", or "currency/Fuel".
Engine::SceneObject& FindRow(Engine::SceneObject& console, const std::string& path) {
  Engine::SceneObject* place = &console;
  for (size_t begin = 0; begin <= path.size();) {
    const size_t end = std::min(path.find('/', begin), path.size());
    const std::string name = path.substr(begin, end - begin);
    const std::vector<Engine::SceneObject*> below = place->Subtree();
    const auto found = std::ranges::find(below, name, [](const auto* object) { return object->Name(); });
    if (found == below.end()) throw std::runtime_error(fmt::format("The console has no {}", path));
    place = *found;
    begin = end + 1;
  }
  return *place;
}

void Press(Engine::SceneObject& row, const std::optional<std::string>& text) {
  auto* const input = row.Find<KW::DebugConsoleInputButton>();
  if (text && !input) throw std::runtime_error(row.Name() + " takes no text");
  if (text) input->SetInputField(*text);
  Engine::Button* const button = row.FindInTree<Engine::Button>();
  if (!button) throw std::runtime_error(row.Name() + " does nothing");
  button->OnClicked({});
}

}  // namespace

ScriptStep Cheat(ScriptWords& words, ScriptPlayer& player) {
  std::string path = words.TakeRest("PANEL/ROW");
  std::optional<std::string> text;
  if (const size_t sign = path.find(" ="); sign != std::string::npos) {
    text = path.substr(std::min(sign + 3, path.size()));
    path.resize(sign);
  }
  return [&scene = player.Game.GetScene(), path, text, isShown = false]() mutable {
    auto* const console = scene.Root().FindInTree<KW::DebugConsoleModule>();
    if (!console) throw std::runtime_error("This game has no debug console");
    // The console is filled when somebody first looks at it.
    console->Show();
    if (!std::exchange(isShown, true)) return false;
    Press(FindRow(console->Object(), "Pages/" + path), text);
    console->Hide();
    return true;
  };
}

}  // namespace Varnholt::ScriptCommands

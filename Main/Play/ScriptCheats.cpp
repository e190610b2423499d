#include <fmt/core.h>

#include <stdexcept>

#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Engine/Ui/TextInput.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Main/Host/Host.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

// The path names the row and some of those above it. Rows are found on closed pages and in folded panels,
// too.
Engine::SceneObject* FindRow(Engine::SceneObject& below, std::string_view path) {
  const size_t slash = path.find('/');
  for (Engine::SceneObject* const object : below.Subtree()) {
    if (object == &below || object->Name() != path.substr(0, slash)) continue;
    if (slash == path.npos) return object;
    if (Engine::SceneObject* const row = FindRow(*object, path.substr(slash + 1))) return row;
  }
  return nullptr;
}

void PressRow(KW::DebugConsoleModule& console, const std::string& path, const std::string& text) {
  Engine::SceneObject* const row = FindRow(console.Object(), path);
  auto* const button = row ? row->FindInTree<Engine::Button>() : nullptr;
  if (!button) throw std::runtime_error("The debug console has no such button");
  if (!text.empty()) {
    auto* const input = row->FindInTree<Engine::TextInput>();
    if (!input) throw std::runtime_error("Nothing can be written there");
    input->SetText(text);
  }
  button->Clicked.Publish();
}

}  // namespace

ScriptStep Cheat(ScriptWords& words, ScriptPlayer& player) {
  std::string path = words.TakeRest("PATH"), text;
  if (const size_t with = path.find(" with "); with != path.npos) {
    text = path.substr(with + 6);
    path.resize(with);
  }
  return [&game = player.Game, path, text, wasShown = false]() mutable {
    auto* const console = game.GetScene().Root().FindInTree<KW::DebugConsoleModule>();
    if (!console) throw std::runtime_error("This game has no debug console");
    // It fills itself when it is first seen.
    if (!std::exchange(wasShown, true)) return console->Show(), false;
    PressRow(*console, path, text);
    console->Hide();
    return true;
  };
}

ScriptStep Close(ScriptWords&, ScriptPlayer&) {
  return [] {
    Common::ManagerFactory::Get<Client::UIManager>().Windows.CloseAll(KW::Window::Leaving::AtOnce);
    return true;
  };
}

ScriptStep Look(ScriptWords& words, ScriptPlayer& player) {
  player.WantsPictures = true;
  return [&player, name = words.Take("NAME"), end = -1.0]() mutable {
    const double now = player.Game.GetClock().SecondsSinceStart();
    // What has just opened comes to rest first.
    if (end < 0) end = now + 1;
    if (now < end) return false;
    if (end > 0) {
      fmt::print("{}\n", name);
      for (const std::string& flaw :
           Engine::FindLayoutFlaws(player.Game.GetScene().Root(), player.Game.GetScreen()))
        fmt::print("  {}\n", flaw);
      player.Device->SaveNextFrame(player.Game.DataFolder() / (name + ".png"));
    }
    return std::exchange(end, 0) == 0;
  };
}

}  // namespace Varnholt::ScriptCommands

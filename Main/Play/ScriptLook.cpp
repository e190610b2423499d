#include <fmt/core.h>

#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Main/Host/Host.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {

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
    // A window that has just opened comes to rest first.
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

#include "App/DebugPages/DebugProvider.h"

#include <utility>

#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "KW/DebugConsole/DebugConsoleModule.h"

namespace Varnholt {

void DebugProvider::AddTo(Engine::SceneObject& root) {
  Engine::Assets& assets = Engine::Application::Current().GetAssets();
  assets.Get<Engine::Prefab>("DebugConsole")->Instantiate(root).Add<DebugProvider>();
}

void DebugProvider::OnCreated() {
  _console = Object().Find<KW::DebugConsoleModule>();
  // In the rest of the screen, quick taps are part of the game.
  const Engine::Bounds corner{{0, 0.9f}, {0.4f, 1}};
  std::vector<std::unique_ptr<KW::ToggleHandler>> gestures;
  gestures.push_back(std::make_unique<KW::KeyToggleHandler>("`"));
  gestures.push_back(std::make_unique<KW::TapCountToggleHandler>(3, 0.2, corner));
  _console->SetToggleHandlers(std::move(gestures));
}

void DebugProvider::OnFrame() {
  _progress.RunFrame();
  const bool isPlaying = FindClientWorld();
  if (!_console->IsShown()) {
    if (isPlaying && Engine::Application::Current().GetKeys().IsPressed("t")) GiveBestSword();
  } else if (!isPlaying) {
    // Before the first map there is nothing to cheat with.
    _console->Hide();
  } else if (!std::exchange(_isSetUp, true)) {
    Setup();
  }
}

void DebugProvider::Setup() {
  const KW::DebugElementsHandler tabs = _console->GetHandler().AddTabs(true);
  AddBuildInfoPage(tabs);
  AddMainPage(tabs, *_console, _progress);
  AddMapsPage(tabs);
  AddFeaturesPage(tabs);
  AddShopPage(tabs);
  AddUIPage(tabs);
  _console->TryAddCustomPages();
}

}  // namespace Varnholt

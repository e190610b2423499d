#pragma once

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Scene/MapView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Components/Lockables.h"
#include "KW/Pooling/PrefabPool.h"
#include "KW/Pooling/PrefabPoolInstaller.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Client {

// The game's scene with a small map, whose client has the services of views.
class MapViewsTest : public InterfaceTest {
 protected:
  MapViewsTest() {
    Registry.PrefabPoolInstaller->InstallPool(KW::PrefabPool::InstanceGlobal());
    Settings.Init(Common::LoadGameSettings(App.GetAssets()));
    Resources.Initialize(Addressables);
    Game.Client.Services.Add(Settings);
    Game.Client.Services.Add(Resources);
    Game.Client.Services.Add(*Registry.MapView);
  }

  // Runs the application and the game, so that assets are loaded and things move.
  void RunFrame() override {
    App.RunFrame(0.05);
    Game.Step(0.05);
    Game.Changes.FireAppended();
  }
  void Play(double seconds) {
    for (double time = 0; time < seconds; time += 0.05) RunFrame();
  }

  SettingsManager Settings;
  AddressableManager Addressables;
  ResourceManager Resources;
  Common::SmallContent Content;
  std::optional<Common::TestGame> Played{Content};
  Common::TestGame& Game = *Played;
};

}  // namespace Varnholt::Client

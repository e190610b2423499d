#include "App/Game/StartUp/CompositionRoot.h"

#include "App/Client/Ads/AdMediationManager.h"
#include "App/Client/Connection/EthernetConnectionManager.h"
#include "App/Client/Connection/GameWithInternetManager.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DesignData.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/RemoteConfiguration/RemoteConfigManager.h"
#include "App/Game/StartUp/GameFSM.h"
#include "App/Game/StartUp/SignInWindows.h"
#include "App/Server/Migrations/MigrationScripts.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/App/Application.h"
#include "KW/Pooling/PrefabPool.h"
#include "KW/Pooling/PrefabPoolInstaller.h"
#include "Settings/GameSettings.h"

namespace Varnholt {

using namespace Common;

namespace {

DesignData& ReadDesignData(Engine::Application& application) {
  auto& data = ManagerFactory::Get<DesignData>();
  data.GameConfig = LoadGameConfig(application.GetAssets());
  data.TileRegistry = application.GetAssets().Get<TileRegistry>("TileRegistry").Share();
  ManagerFactory::Get<ConfigManager>().Init(*data.GameConfig, data.FillableConfigs);
  ManagerFactory::Get<RemoteConfigManager>().Init(*data.GameConfig, data.FillableConfigs);
  return data;
}

void ComposeSaves(Engine::Application& application, const GameConfig& config, GameFSM& game) {
  auto& storage = ManagerFactory::Get<Server::StorageManager>();
  storage.Init(application, config);
  auto& migrations = ManagerFactory::Get<Server::MigrationManager>();
  migrations.Init(storage, config, Server::AllMigrationScripts());
  const Engine::Services& services = application.GetServices();
  auto& cloudSaves = ManagerFactory::Get<CloudSaveManager>();
  cloudSaves.Init({.Application = application,
                   .GamesUser = *services.GamesSignIn,
                   .CloudUser = *services.CloudSignIn,
                   .Files = *services.CloudFiles,
                   .ContentVersion = migrations.NewestVersion(),
                   .Events = ManagerFactory::Get<ClientEventManager>(),
                   .Settings = ManagerFactory::Get<Client::ClientSaveManager>(),
                   .Connection = ManagerFactory::Get<Client::EthernetConnectionManager>(),
                   .Storage = storage,
                   .Windows = ManagerFactory::Get<SignInWindows>(),
                   .Game = game});
  ManagerFactory::Get<Client::CloudSaveAccess>().Manager = &cloudSaves;
  cloudSaves.Prepare();
}

void ComposeConnectionRules(Engine::Application& application, const GameConfig& config) {
  struct Popup final : IManager {
    Client::NoInternetPopup NoInternet;
  };
  ManagerFactory::Get<Client::GameWithInternetManager>().Init(
      {.Config = config.InternetConfig,
       .Clock = application.GetClock(),
       .Pause = ManagerFactory::Get<PauseStatusManager>(),
       .Connection = ManagerFactory::Get<Client::EthernetConnectionManager>(),
       .Popup = ManagerFactory::Get<Popup>().NoInternet});
}

}  // namespace

void ComposeGame(Engine::Application& application, const Client::SceneObjectsRegistry& scene, GameFSM& game) {
  application.Info().ScreenNeverSleeps = true;
  const GameConfig& config = *ReadDesignData(application).GameConfig;
  scene.PrefabPoolInstaller->InstallPool(KW::PrefabPool::InstanceGlobal());
  ManagerFactory::Get<PauseStatusManager>().Init(application);
  // The manager has to listen before the client's managers start the ads.
  ManagerFactory::Get<Client::AdMediationManager>().Follow(*application.GetServices().AdMediation);
  Client::InitClientManagers(LoadGameSettings(application.GetAssets()));
  ManagerFactory::Get<Client::LoadingScreenManager>().Init(scene);
  ManagerFactory::Get<Client::UIManager>().Init(scene, application.GetAssets());
  ManagerFactory::Get<Client::InputManager>().Init(scene.Joystick.Get(), application.GetKeys());
  ComposeSaves(application, config, game);
  ComposeConnectionRules(application, config);
}

}  // namespace Varnholt

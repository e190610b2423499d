#include "App/Game/ECSGameManager.h"

#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Logging/CrashReports.h"
#include "App/Game/StartUp/CompositionRoot.h"
#include "App/Server/Session/Session.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(ECSGameManager);

// In seconds. The player sees nothing yet.
constexpr double DependencyLimit = 3;

void ECSGameManager::OnCreated() {
  const Engine::Services& services = Engine::Application::Current().GetServices();
  const Engine::Future<Engine::Done> check = services.BackEnd->CheckAvailability();
  check.Then([crashes = services.CrashReporter](const Engine::Outcome<Engine::Done>& available) {
    if (available) {
      crashes->ReportUncaught(true);
      Common::CrashReports::SetService(crashes);
    } else {
      Common::EngineLoggerUtils::Error("ECS GameManager", "Could not resolve all dependencies: {}",
                                       available.Error);
    }
  });
  check.Within(DependencyLimit).Then([game = Engine::Ref(this)](const auto&) {
    if (game) game->StartUp();
  });
}

namespace {

// Lets play scripts see whether the game waits for the player, and where the hero and the joystick are.
void TellWhatIsPlayed(Engine::Application& application) {
  Engine::PlayedGame& game = application.GetPlayedGame();
  const auto world = [&worlds = application.GetWorlds()] { return worlds.Find("ClientWorld"); };
  const auto& dialogs = *ManagerFactory::Get<Client::UIManager>().Find<Client::DialogViewController>();
  const auto& scenes = ManagerFactory::Get<Client::ScenarioManager>();
  const auto& loadingScreen = ManagerFactory::Get<Client::LoadingScreenManager>();
  const auto& session = ManagerFactory::Get<Client::ClientGameManager>();
  game.IsPlaying = [world, &dialogs, &scenes, &loadingScreen, &session] {
    return world() && !session.IsMoveRequested() && !loadingScreen.IsCovering() &&
           !scenes.HasActiveScenarios() && !dialogs.IsTalking();
  };
  game.HeroPosition = [world] {
    return world()->At<Common::C_Transform>(world()->SingleEntity<Common::C_HeroTag>()).Position;
  };
  const Client::Joystick& stick = *ManagerFactory::Get<Client::InputManager>().GetJoystick();
  game.JoystickPlace = [&stick] { return stick.Place(); };
  game.JoystickReach = [&stick] { return stick.Reach(); };
}

}  // namespace

void ECSGameManager::StartUp() {
  Engine::Application& application = Engine::Application::Current();
  try {
    _states = std::make_unique<GameFSM>();
    ComposeGame(application, *Object().FindInTree<Client::SceneObjectsRegistry>(), *_states);
    const Engine::ApplicationInfo& info = application.Info();
    ManagerFactory::Get<Common::AnalyticsController>().SendEvent(Common::GameApplicationStartedParamContainer{
        .OperatingSystem = info.OperatingSystem, .Is64Bit = info.Is64Bit});
    ManagerFactory::Get<Client::LoadingScreenManager>().StartLoading(Client::LoadingType::GameLaunch);
    TellWhatIsPlayed(application);
    _states->Init();
  } catch (const std::exception& error) {
    // A program that cannot start says so and ends, instead of loading for ever.
    application.Fail(error.what());
  }
}

void ECSGameManager::OnFrame() {
  if (_states) _states->OnLogic();
}

void ECSGameManager::OnDestroyed() {
  _states.reset();
  ManagerFactory::Get<Server::SessionManager>().CurrentSession().Reset();
}

}  // namespace Varnholt

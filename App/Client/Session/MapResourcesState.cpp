#include "App/Client/Assets/AddressableManager.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Session/ContentDownload.h"
#include "App/Client/Session/MapAssetKeys.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Loads all that the map's views will ask for.
class PrepareMapResourcesState final : public ClientGameFSM::State {
  void OnEnter() override {
    ManagerFactory::Get<LoadingScreenManager>().SetProgressText("");
    _missing = CollectMapAssetKeys(*Machine().GetData().Save);
    // What nobody has made can be missed; what is there but does not come cannot.
    std::erase_if(_missing, [&](const std::string& key) {
      const bool isMade = Engine::Application::Current().GetAssets().Has(key);
      if (!isMade) EngineLoggerUtils::Error("PrepareMapResourcesState", "There is no asset {}", key);
      return !isMade;
    });
    _download.Start({_missing.begin(), _missing.end()});
  }

  void OnLogic() override {
    // Kept until everything was asked for, or the files would be read again.
    const std::shared_ptr<Engine::CombinedLoad> files = _download.Update();
    if (!files) return;
    if (files->Status() != Engine::LoadStatus::Succeeded) return GoBack(files->Error());
    auto& assets = ManagerFactory::Get<AddressableManager>();
    for (const std::string& key : std::set(_missing)) {
      assets.RequestResource(key, [this, files](const std::string& loaded) { Finish(loaded); });
    }
  }

  void Finish(const std::string& key) {
    _missing.erase(key);
    if (!_missing.empty()) return;
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.1f, 0.1f);
    Machine().Trigger(ClientGameFSMTriggerTypes::MapResourcesPrepared);
  }

  void OnExit() override {
    ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent("Loading_PrepareMapResourcesState");
  }

  void GoBack(const std::string& reason) {
    ClientSession& session = Machine().GetData();
    const bool isSecondFailure = session.IsTransitionFailed;
    EngineLoggerUtils::Error("PrepareMapResourcesState",
                             "Prepare resources for map {} is failed with message: {}", session.MapId,
                             reason);
    const PlanetsConfig& planets = ManagerFactory::Get<ConfigManager>().GetGameConfig().PlanetsConfig;
    session.MapId =
        session.PreviousMapId.empty() ? planets.Planets.at(0).MainLocation : session.PreviousMapId;
    session.SpawnPoint.reset();
    session.IsTransitionFailed = true;
    const auto goBack = [this] { Machine().Trigger(ClientGameFSMTriggerTypes::MapResourcesPrepareFailed); };
    // When not even the way back works, the player decides when to try again.
    if (isSecondFailure) {
      AskToTryAgain(goBack);
    } else {
      goBack();
    }
  }

  void AskToTryAgain(std::function<void()> tryAgain) {
    const auto& localization = ManagerFactory::Get<LocalizationManager>();
    ManagerFactory::Get<UIManager>().Windows.Open<WarningPopupWithConfirmation>(
        {.Title = localization.GetUIText("error"),
         .Text = localization.GetUIText("level_load_fail_message"),
         .Answers = {{localization.GetUIText("try_again_button"), std::move(tryAgain)}},
         .CanBeDismissed = false});
  }

  ContentDownload _download;
  std::set<std::string> _missing;
};

}  // namespace

std::unique_ptr<ClientGameFSM::State> MakePrepareMapResourcesState() {
  return std::make_unique<PrepareMapResourcesState>();
}

}  // namespace Varnholt::Client

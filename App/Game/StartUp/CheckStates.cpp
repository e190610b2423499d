#include "App/Client/Ads/AdMediationManager.h"
#include "App/Client/Connection/EthernetConnectionManager.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ContentDownload.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Game/RemoteConfiguration/RemoteConfigManager.h"
#include "App/Game/StartUp/GameStates.h"
#include "App/Game/StartUp/SaveOpening.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

// What must be in order before the game can start.
namespace Varnholt {
namespace {

using namespace Common;
using namespace Client;

// In seconds. Ads that need longer to get ready do not hold up the start.
constexpr double CheckLimit = 5;

class CheckLocalizationState final : public GameState {
  void OnEnter() override {
    const auto& localization = ManagerFactory::Get<LocalizationManager>();
    _language.Start({"Locale-" + localization.GetLocales().at(localization.GetLocaleIndex())});
  }
  void OnLogic() override {
    const std::shared_ptr<Engine::CombinedLoad> language = _language.Update();
    if (!language) return;
    if (language->Status() != Engine::LoadStatus::Succeeded) {
      // The first language is part of the game.
      ManagerFactory::Get<LocalizationManager>().SetLocale(0);
    }
    Finish();
  }

  ContentDownload _language;
};

class CheckInternetState final : public GameState {
  void OnEnter() override {
    if (ManagerFactory::Get<ConfigManager>().GetGameConfig().InternetConfig.PlayWithoutInternet) {
      Finish();
    } else {
      Check();
    }
  }
  void Check() {
    ManagerFactory::Get<EthernetConnectionManager>().RequestCheck([this](bool hasInternet) {
      if (hasInternet) {
        Finish();
      } else {
        OpenNoInternetPopup([this] { Check(); });
      }
    });
  }
  void OnLogic() override { ManagerFactory::Get<EthernetConnectionManager>().UpdateState(); }
};

class WaitForAdsState final : public GameState {
  void OnEnter() override {
    _end = Now() + CheckLimit;
    // The next step needs the settings from afar. They are fetched now, so that on a network without an
    // answer the player waits for both at once.
    ManagerFactory::Get<RemoteConfigManager>().Fetch();
    ManagerFactory::Get<AdMediationManager>().IsInitialized.Subscribe(_initialized,
                                                                      [this](bool isInitialized) {
                                                                        if (isInitialized) Finish();
                                                                      });
  }
  void OnLogic() override {
    if (Now() >= _end) Finish();
  }
  void OnExit() override {
    _initialized = {};
    ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent("Loading_ApplovinInit");
  }

  static double Now() { return Engine::Application::Current().GetClock().SecondsSinceStart(); }

  Engine::Subscription _initialized;
  double _end = 0;
};

// A version that is too old stays here, and offers a newer one.
class ApplicationVersionState final : public GameState {
  void OnEnter() override {
    const int version = Engine::Application::Current().Info().BuildNumber();
    const auto* const config =
        ManagerFactory::Get<ConfigManager>().GetFillableConfig<ApplicationVersionConfig>();
    EngineLoggerUtils::Info("ApplicationVersionPermittedState",
                            "Current application version {}, remote config version {}", version,
                            config->MinPermittedVersion);
    if (version >= config->MinPermittedVersion) {
      Finish();
    } else {
      OpenForceUpdatePopup(UpdateGame);
    }
  }
};

}  // namespace

std::unique_ptr<GameFSM::State> MakeCheckLocalizationState() {
  return std::make_unique<CheckLocalizationState>();
}
std::unique_ptr<GameFSM::State> MakeCheckInternetState() {
  return std::make_unique<CheckInternetState>();
}
std::unique_ptr<GameFSM::State> MakeWaitForAdsState() {
  return std::make_unique<WaitForAdsState>();
}
std::unique_ptr<GameFSM::State> MakeApplicationVersionState() {
  return std::make_unique<ApplicationVersionState>();
}

}  // namespace Varnholt

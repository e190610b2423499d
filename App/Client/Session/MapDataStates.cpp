/*
 * Holds the first two states of a map load. UpdateWorldDataState asks the server for a save, keeps
 * it in the ClientSession and creates the client's world. PrepareLocalizationState then downloads
 * the language and sets it. It is passed on every load, which is how a change of language takes
 * effect: the map is simply loaded again.
 */
#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Session/ContentDownload.h"
#include "App/Client/World/ClientWorld.h"
#include "App/Common/Messages/SessionMessages.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

// Every map load begins here: the save comes, then the language.
namespace Varnholt::Client {
namespace {

using namespace Common;

class UpdateWorldDataState final : public ClientGameFSM::State {
  void OnEnter() override {
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.4f, 0.1f);
    auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
    // Subscribed before the request goes out, so that even an immediate answer is heard.
    _dataReceived = road.ClientDispatcher().Subscribe<UpdateGameDataNetworkMessage>(
        [this](const Borrowed<UpdateGameDataNetworkMessage>& message) { Accept(*message); });
    const ClientSession& session = Machine().GetData();
    road.ClientAdapter().ClientSendMessage(
        UpdateGameDataRequestNetworkMessage{.MapId = session.MapId, .SpawnPoint = session.SpawnPoint});
  }

  void Accept(const UpdateGameDataNetworkMessage& message) {
    ClientSession& session = Machine().GetData();
    session.Save = message.GameSerializable;
    // The request may have carried an empty id for the current map. From here on the session holds
    // the name that the save gives.
    session.MapId = session.Save->GameWorld.Map.MapName;
    session.World = CreateClientWorld();
    EngineLoggerUtils::Info("UpdateWorldDataState", "Start loading {} location", session.MapId);
    ManagerFactory::Get<AnalyticsController>().SendEvent(
        FirstBuildNumberParamContainer{.FirstBuildNumber = session.Save->Player.FirstBuildNumber});
    // Comes last, because the trigger enters the next state right away, and later states work with
    // the save and the world set above.
    Machine().Trigger(ClientGameFSMTriggerTypes::DataUpdated);
  }

  void OnExit() override {
    // Ends the subscription, so a further message cannot replace the save in the middle of a load.
    _dataReceived = {};
    ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent("Loading_ServerPrepareWorld");
  }

  Engine::Subscription _dataReceived;
};

class PrepareLocalizationState final : public ClientGameFSM::State {
  void OnEnter() override {
    ClientSession& session = Machine().GetData();
    const auto& localization = ManagerFactory::Get<LocalizationManager>();
    // Only the first load takes the index from the manager. Later ones keep what was chosen, or 0
    // after a failure.
    if (!session.RequestedLocale) session.RequestedLocale = localization.GetLocaleIndex();
    _download.Start({"Locale-" + localization.GetLocales().at(*session.RequestedLocale)});
  }

  void OnLogic() override {
    // This local pointer holds the loaded files until SetLocale below has run.
    const std::shared_ptr<Engine::CombinedLoad> language = _download.Update();
    if (!language) return;
    ClientSession& session = Machine().GetData();
    if (language->Status() != Engine::LoadStatus::Succeeded) {
      // A language that cannot be loaded is replaced by the first one, which is part of the game.
      session.IsLocalizationFailed = true;
      session.RequestedLocale = 0;
    }
    ManagerFactory::Get<LocalizationManager>().SetLocale(*session.RequestedLocale);
    Machine().Trigger(ClientGameFSMTriggerTypes::LocalizationPrepared);
  }

  ContentDownload _download;
};

}  // namespace

std::unique_ptr<ClientGameFSM::State> MakeUpdateWorldDataState() {
  return std::make_unique<UpdateWorldDataState>();
}
std::unique_ptr<ClientGameFSM::State> MakePrepareLocalizationState() {
  return std::make_unique<PrepareLocalizationState>();
}

}  // namespace Varnholt::Client

#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Game/RemoteConfiguration/RemoteConfigManager.h"
#include "App/Game/StartUp/GameStates.h"

namespace Varnholt {
namespace {

using Common::ManagerFactory;

class RemoteConfigState final : public GameState {
  void OnLogic() override {
    if (ManagerFactory::Get<RemoteConfigManager>().IsPrepared()) Finish();
  }
  void OnExit() override {
    ManagerFactory::Get<Client::LoadingAnalyticsManager>().SendAnalyticsEvent(
        "Loading_RemoteConfigFetchState");
  }
};

}  // namespace

std::unique_ptr<GameFSM::State> MakeRemoteConfigState() {
  return std::make_unique<RemoteConfigState>();
}

}  // namespace Varnholt

/*
 * Fetches the files for the saved map and then requests each asset from the AddressableManager.
 * Begin collects the keys, Continue waits for the download and sends the requests, and Finish
 * strikes off what has arrived. The last key fires the trigger for the next state. Errors go
 * through MapLoadState::Fail.
 */
#include "App/Client/Assets/AddressableManager.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Session/ContentDownload.h"
#include "App/Client/Session/MapAssetKeys.h"
#include "App/Client/Session/MapLoadState.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Loads all that the map's views will ask for.
class PrepareMapResourcesState final : public MapLoadState {
 public:
  PrepareMapResourcesState() : MapLoadState("PrepareMapResourcesState", "Prepare resources") {}

 private:
  void Begin() override {
    ManagerFactory::Get<LoadingScreenManager>().SetProgressText("");
    _missing = CollectMapAssetKeys(*Machine().GetData().Save);
    _download.Start({_missing.begin(), _missing.end()});
  }

  void Continue() override {
    // The loaded files are held until every asset was asked for, or they would be read again.
    const std::shared_ptr<Engine::CombinedLoad> files = _download.Update();
    // Update hands out the finished load once, so the requests below are sent a single time.
    if (!files) return;
    if (files->Status() != Engine::LoadStatus::Succeeded) return Fail(files->Error());
    auto& assets = ManagerFactory::Get<AddressableManager>();
    // Runs over a copy, because Finish erases from _missing and may be called from within
    // RequestResource.
    for (const std::string& key : std::set(_missing)) {
      // Each callback holds a share of the files.
      assets.RequestResource(key, [this, files](const std::string& loaded) { Finish(loaded); });
    }
  }

  void Finish(const std::string& key) {
    _missing.erase(key);
    if (!_missing.empty()) return;
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.1f, 0.1f);
    Machine().Trigger(ClientGameFSMTriggerTypes::MapResourcesPrepared);
  }

  // Runs on every way out, so the event is also sent after a failed load.
  void OnExit() override {
    ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent("Loading_PrepareMapResourcesState");
  }

  ContentDownload _download;
  std::set<std::string> _missing;
};

}  // namespace

std::unique_ptr<ClientGameFSM::State> MakePrepareMapResourcesState() {
  return std::make_unique<PrepareMapResourcesState>();
}

}  // namespace Varnholt::Client

#include "Engine/Services/Local/LocalServices.h"

#include "Engine/App/Application.h"
#include "Engine/Services/Local/LocalAds.h"
#include "Engine/Services/Local/LocalAnalytics.h"
#include "Engine/Services/Local/LocalBackEnd.h"
#include "Engine/Services/Local/LocalCloudFiles.h"
#include "Engine/Services/Local/LocalNotifications.h"
#include "Engine/Services/Local/LocalRemoteConfig.h"
#include "Engine/Services/Local/LocalSignIn.h"
#include "Engine/Services/Local/LocalStore.h"

namespace Engine {

Services MakeLocalServices(Application& application) {
  ServiceCalls& calls = application.GetServiceCalls();
  const Clock& clock = application.GetClock();
  const ApplicationInfo& info = application.Info();
  const std::filesystem::path& folder = application.DataFolder();
  const LocalStore::Files products = {application.GetAssets().ContentFolder() / "services/Products.json",
                                      folder / "Purchases.json", folder / "Payments.json"};
  return {.AdMediation = std::make_unique<LocalAds>(calls, application.GetScreen()),
          .ProductStore = std::make_unique<LocalStore>(calls, clock, products),
          .GamesSignIn = std::make_unique<LocalGamesSignIn>(calls),
          .CloudSignIn = std::make_unique<LocalCloudSignIn>(calls),
          .CloudFiles = std::make_unique<LocalCloudFiles>(calls, folder / "Cloud"),
          .RemoteConfig = std::make_unique<LocalRemoteConfig>(calls, clock, info),
          .BackEnd = std::make_unique<LocalBackEnd>(calls),
          .OnlineServices = std::make_unique<LocalOnlineServices>(calls),
          .Reachability = std::make_unique<LocalReachability>(calls),
          .Attribution = std::make_unique<LocalAttribution>(calls, info),
          .ProductAnalytics = std::make_unique<LocalProductAnalytics>(calls, info),
          .BackEndAnalytics = std::make_unique<LocalBackEndAnalytics>(calls),
          .SocialNetwork = std::make_unique<LocalSocialNetwork>(calls),
          .Notifications = std::make_unique<LocalNotifications>(calls),
          .CrashReporter = std::make_shared<LocalCrashReporter>(calls.Log())};
}

}  // namespace Engine

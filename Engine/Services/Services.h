#pragma once

#include <memory>

#include "Engine/Services/AdMediation.h"
#include "Engine/Services/Analytics.h"
#include "Engine/Services/Attribution.h"
#include "Engine/Services/BackEnd.h"
#include "Engine/Services/CloudFiles.h"
#include "Engine/Services/CrashReporter.h"
#include "Engine/Services/Notifications.h"
#include "Engine/Services/ProductStore.h"
#include "Engine/Services/RemoteConfig.h"
#include "Engine/Services/SignIn.h"

namespace Engine {

// What others do for the game. None is ever missing: where the device has no such service, a local one
// answers in its place. All answers come on the main thread, later than the call.
struct Services {
  std::unique_ptr<Engine::AdMediation> AdMediation;
  std::unique_ptr<Engine::ProductStore> ProductStore;
  std::unique_ptr<Engine::GamesSignIn> GamesSignIn;
  std::unique_ptr<Engine::CloudSignIn> CloudSignIn;
  std::unique_ptr<Engine::CloudFiles> CloudFiles;
  std::unique_ptr<Engine::RemoteConfig> RemoteConfig;
  std::unique_ptr<Engine::BackEnd> BackEnd;
  std::unique_ptr<Engine::OnlineServices> OnlineServices;
  std::unique_ptr<Engine::Reachability> Reachability;
  std::unique_ptr<Engine::Attribution> Attribution;
  std::unique_ptr<Engine::ProductAnalytics> ProductAnalytics;
  std::unique_ptr<Engine::BackEndAnalytics> BackEndAnalytics;
  std::unique_ptr<Engine::SocialNetwork> SocialNetwork;
  std::unique_ptr<Engine::Notifications> Notifications;
  // Shared, because the log may still write while the game ends.
  std::shared_ptr<Engine::CrashReporter> CrashReporter;
};

}  // namespace Engine

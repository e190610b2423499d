#include "App/Client/World/ClientServices.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Ads/AdPermissions.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Analytics/ClientTrackAnalyticsManager.h"
#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Assets/AddressableManager.h"
#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/Connection/EthernetConnectionManager.h"
#include "App/Client/Connection/GameWithInternetManager.h"
#include "App/Client/DeviceNotifications/PushNotificationsManager.h"
#include "App/Client/Dialogs/DialogManager.h"
#include "App/Client/Hero/HeroBusyManager.h"
#include "App/Client/Hero/HeroInteractionEffects.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Offers/ShowOffersByTriggerManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/RateUs/RateUsManager.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Client/Revive/HeroRespawnManager.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Saves/ICloudSaveManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Scene/MapView.h"
#include "App/Client/ScreenNotifications/NotificationManager.h"
#include "App/Client/Settings/InGameSettingsManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/FPSTrackerProviderManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Client/Tutorials/TutorialManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Services/WorldManagers.h"
#include "Configs/Checks/SettingsCheck.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Attribution/AttributionAdapter.h"
#include "ThirdPartyIntegration/SocialNetwork/SocialNetworkReports.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The managers are the same objects in every world.
// clang-format off
using Managers = WorldManagers<
    ConfigManager,
    ClientEntityRegistry,
    ChangesManager,
    ClientEventManager,
    PauseStatusManager,
    AnalyticsController,
    SettingsManager,
    AddressableManager,
    ResourceManager,
    LocalizationManager,
    ClientSaveManager,
    SoundManager,
    VibrationManager,
    InGameSettingsManager,
    ClientStatisticsManager,
    LocalStatisticManager,
    FPSTrackerProviderManager,
    EthernetConnectionManager,
    ClientQuestManager,
    // Gets the world before the UIManager, whose views ask it.
    SubscriptionManager,
    UIManager,
    StandardAnimationManager,
    ClientTrackAnalyticsManager,
    GameWithInternetManager,
    ClientBonusManager,
    ResourceAnimationManager,
    HeroInteractionEffects,
    ProductPurchaseManager,
    ShowOffersByTriggerManager,
    WorldPopupsManager,
    HeroBusyManager,
    DialogManager,
    ScenarioManager,
    TutorialManager,
    HeroRespawnManager,
    TeleportationManager,
    PushNotificationsManager,
    ClientAdsManager,
    AdPermissions,
    NotificationManager,
    RewardAnimationManager,
    RateUsManager>;
// clang-format on

}  // namespace

void InitClientManagers(std::shared_ptr<const GameSettings> settings) {
  Engine::Application& application = Engine::Application::Current();
  const Engine::Services& services = application.GetServices();
  const auto& configs = ManagerFactory::Get<ConfigManager>();
  const GameConfig& config = configs.GetGameConfig();
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  auto& analytics = ManagerFactory::Get<AnalyticsController>();
  auto& statistics = ManagerFactory::Get<LocalStatisticManager>();
  auto& sounds = ManagerFactory::Get<SoundManager>();
  auto& vibration = ManagerFactory::Get<VibrationManager>();

  for (const std::string& forgotten : CheckSettings(config, *settings, application.GetAssets()))
    EngineLoggerUtils::Error("Content", "{}", forgotten);
  saves.Init(application.GetKeyValueStore());
  statistics.Init(saves);
  analytics.Init(settings->AnalyticsSettings);
  analytics.Add(std::make_unique<AttributionAdapter>(settings->AnalyticsSettings.Attribution, statistics));
  ManagerFactory::Get<SocialNetworkReports>().Init(application);
  ManagerFactory::Get<SettingsManager>().Init(std::move(settings));
  const StandardAnimationTypesConfig& animations = config.StandardAnimationTypesConfig;
  ManagerFactory::Get<StandardAnimationManager>().Init(animations);
  ManagerFactory::Get<UIManager>().Windows.SetTimes(animations.PopupAppearTime,
                                                    animations.PopupDisappearTime);
  ManagerFactory::Get<ResourceManager>().Initialize(ManagerFactory::Get<AddressableManager>());
  sounds.Init(config.SoundsConfig);
  vibration.Initialize(configs, analytics);
  ManagerFactory::Get<InGameSettingsManager>().Init(sounds, vibration);
  ManagerFactory::Get<FPSTrackerProviderManager>().Initialize(saves, analytics);
  ManagerFactory::Get<LoadingAnalyticsManager>().Init(ManagerFactory::Get<LoadingScreenManager>(), statistics,
                                                      analytics);
  ManagerFactory::Get<EthernetConnectionManager>().Initialize(*services.Reachability,
                                                              config.InternetConfig.ReachabilityAddresses);
  ManagerFactory::Get<PushNotificationsManager>().Initialize(
      application, config.PushNotificationConfig, ManagerFactory::Get<LocalizationManager>(), analytics);
  ManagerFactory::Get<AdsController>().Init(*services.AdMediation, {}, application.Info().DeviceId);
}

void BindClientServices(Engine::World& world) {
  DiContext& services = ServicesOf(world);
  auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
  services.Add(road.ClientAdapter());
  services.Add(road.ClientDispatcher());
  services.Add(Engine::Application::Current().GetRuleChance());
  // A test may have no scene.
  if (auto* const map = ManagerFactory::Get<UIManager>().Find<MapView>()) services.Add(*map);
  Managers::BindTo(world);
}

void HandOutWorld(Engine::World& world) {
  Managers::HandOut(world);
  if (auto* const saves = ManagerFactory::Get<CloudSaveAccess>().Manager) saves->SetWorld(world);
  ManagerFactory::Get<GameWithInternetManager>().StartWatching();
}

}  // namespace Varnholt::Client

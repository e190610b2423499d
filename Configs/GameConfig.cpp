/*
 * Describes the fields by which design data are read and answers two questions about the result:
 * which store address suits the platform, and which map has a given id. Both answers are
 * references into the config, so they hold only as long as it does.
 */
#include "Configs/GameConfig.h"

#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(InternetConfig, PlayWithoutInternet, InternetTimeoutTimeInSeconds, ReachabilityAddresses);

DESCRIBE(ApplicationVersionConfig, AndroidAppURL, AppleAppURL, MinPermittedVersion);

// MapConfigs and ScenariosConfig are not listed, because maps and scenarios have a file each
// instead of one file for the member.
DESCRIBE(GameConfig, ContentVersion, HeroConfig, GameObjectConfigs, UnitsTypeConfigs, SoundsConfig,
         ToolsConfig, UnlockerPlatformViewConfig, HexViewConfig, StandardAnimationTypesConfig,
         QuestTreeConfig, DialogsConfig, PeriodicEventsConfig, PushNotificationConfig, AdsConfig,
         InterstitialsConfig, AdBannerConfig, WorkbenchResourcePurchaseCoefficientsConfig, FeaturesConfig,
         DefaultIAPConfig, ShopConfig, PlanetsConfig, SkinsConfig, BonusesConfig, RateUsConfig, CommonPrices,
         DefaultApplicationVersionConfig, RespawnConfig, DefaultVibrationSettings, GearsConfig,
         SubscriptionConfig, InternetConfig);

const std::string& ApplicationVersionConfig::GetApplicationURLByCurrentPlatform() const {
  const std::string& system = Engine::Application::Current().Info().OperatingSystem;
  // Some browsers call the same desktop "macOS", others "Macintosh".
  const bool isApple =
      system.starts_with("iOS") || system.starts_with("macOS") || system.starts_with("Macintosh");
  // Only the beginning of the name is compared, so a version after it does not matter. A system
  // that matches none of the three, such as Windows or Linux, gets the Android address.
  return isApple ? AppleAppURL : AndroidAppURL;
}

const MapConfig& GameConfig::GetMapConfig(const std::string& id) const {
  const auto mapId = [](const std::shared_ptr<MapConfig>& map) { return map->Id; };
  // The list holds shared pointers, so a hit is a pointer to one of them. It may be unwrapped only
  // when there is a hit; otherwise Need gets null and reports the id.
  const std::shared_ptr<MapConfig>* const found = FindFirst(MapConfigs, mapId, id);
  return Need(found ? found->get() : nullptr, "Config for map '{}' not found", id);
}

}  // namespace Varnholt::Common

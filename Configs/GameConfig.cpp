#include "Configs/GameConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(AdsConfig, AdsLimit, AdsLimitUpdatePeriodInMinutes);
DESCRIBE(InternetConfig, PlayWithoutInternet, InternetTimeoutTimeInSeconds);

DESCRIBE(GameConfig, ContentVersion, HeroConfig, GameObjectConfigs, UnitsTypeConfigs, SoundsConfig,
         ToolsConfig, UnlockerPlatformViewConfig, HexViewConfig, PushNotificationConfig, AdsConfig,
         WorkbenchResourcePurchaseCoefficientsConfig, PlanetsConfig, SkinsConfig, CommonPrices, RespawnConfig,
         InternetConfig);

const MapConfig& GameConfig::GetMapConfig(const std::string& id) const {
  const auto mapId = [](const std::shared_ptr<MapConfig>& map) { return map->Id; };
  const std::shared_ptr<MapConfig>* const found = FindFirst(MapConfigs, mapId, id);
  return Need(found ? found->get() : nullptr, "Config for map '{}' not found", id);
}

}  // namespace Varnholt::Common

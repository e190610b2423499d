#pragma once

#include <memory>

#include "Configs/GameObjectConfigs.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Hexes/HexViewConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterTypeConfig.h"
#include "Configs/Planets/PlanetsConfig.h"
#include "Configs/Pushes/PushNotificationConfig.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Configs/Sounds/SoundsConfig.h"
#include "Configs/Tools/ToolsConfig.h"

namespace Varnholt::Common {

// How many ads may be watched in which time.
struct AdsConfig {
  static const Engine::Record& Description();

  int AdsLimit = 0;
  float AdsLimitUpdatePeriodInMinutes = 0;
};

struct InternetConfig {
  static const Engine::Record& Description();

  bool PlayWithoutInternet = false;
  int InternetTimeoutTimeInSeconds = 60;
};

// All design data. Each member is a file config/<Member>.json, each map a file of its own. Read-only during
// play: components, messages and windows hold pointers into it.
struct GameConfig {
  static const Engine::Record& Description();

  // Saves of an older version are migrated.
  int ContentVersion = 0;
  std::vector<std::shared_ptr<MapConfig>> MapConfigs;
  Common::HeroConfig HeroConfig;
  Common::GameObjectConfigs GameObjectConfigs;
  Common::UnitsTypeConfigs UnitsTypeConfigs;
  Common::SoundsConfig SoundsConfig;
  Common::ToolsConfig ToolsConfig;
  Common::UnlockerPlatformViewConfig UnlockerPlatformViewConfig;
  Common::HexViewConfig HexViewConfig;
  Common::PushNotificationConfig PushNotificationConfig;
  Common::AdsConfig AdsConfig;
  Common::WorkbenchResourcePurchaseCoefficientsConfig WorkbenchResourcePurchaseCoefficientsConfig;
  Common::PlanetsConfig PlanetsConfig;
  Common::SkinsConfig SkinsConfig;
  Common::CommonPrices CommonPrices;
  Common::RespawnConfig RespawnConfig;
  Common::InternetConfig InternetConfig;

  const MapConfig& GetMapConfig(const std::string& id) const;
};

}  // namespace Varnholt::Common

/*
 * Gathers the design data under one root, GameConfig, which holds nearly all its parts by value
 * and the maps by shared pointer. Code that keeps a pointer to a part relies on the root staying
 * where it is: moving or refilling it would leave such pointers stale. The values given here are
 * those of a newly made object, before any data are read into it.
 */
#pragma once

#include <memory>

#include "Configs/Ads/AdsConfig.h"
#include "Configs/Animations/StandardAnimationTypesConfig.h"
#include "Configs/Bonuses/BonusesConfig.h"
#include "Configs/Dialogs/DialogsConfig.h"
#include "Configs/Features/FeaturesConfig.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/GameObjectConfigs.h"
#include "Configs/Gears/GearsConfig.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Hexes/HexViewConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterTypeConfig.h"
#include "Configs/Planets/PlanetsConfig.h"
#include "Configs/Pushes/PushNotificationConfig.h"
#include "Configs/Quests/QuestTreeConfig.h"
#include "Configs/Scenarios/ScenarioConfig.h"
#include "Configs/Shop/IAPConfig.h"
#include "Configs/Shop/ShopConfig.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Configs/Sounds/SoundsConfig.h"
#include "Configs/Tools/ToolsConfig.h"
#include "Configs/Vibrations/VibrationSettings.h"

namespace Varnholt::Common {

struct InternetConfig {
  static const Engine::Record& Description();

  // Off unless the data turn it on.
  bool PlayWithoutInternet = false;
  int InternetTimeoutTimeInSeconds = 60;
  // The internet is there while one of them answers.
  std::vector<std::string> ReachabilityAddresses{"https://www.example.com/", "https://www.example.org/"};
};

// The oldest version that may still be played, and where to get a newer one.
struct ApplicationVersionConfig {
  static const Engine::Record& Description();

  std::string AndroidAppURL;
  std::string AppleAppURL;
  // With the default 0 no version numbered from 0 up is too old.
  int MinPermittedVersion = 0;

  // Refers to one of the two addresses above, so the result must not outlive this object. It is
  // empty when the data give no address for the platform.
  const std::string& GetApplicationURLByCurrentPlatform() const;
};

// All design data. Each member is a file config/<Member>.json; maps and scenarios have a file each. Read-only
// during play: components, messages and windows hold pointers into it.
struct GameConfig {
  static const Engine::Record& Description();

  // Saves of an older version are migrated.
  int ContentVersion = 0;
  // Held by pointer, so a map keeps its address when the list grows, and references from
  // GetMapConfig stay good while the map is held.
  std::vector<std::shared_ptr<MapConfig>> MapConfigs;
  // Here and below the type is written with its namespace because the member bears the same name
  // and hides it inside the struct. DefaultIAPConfig and the other members named unlike their
  // types do without.
  Common::HeroConfig HeroConfig;
  Common::GameObjectConfigs GameObjectConfigs;
  Common::UnitsTypeConfigs UnitsTypeConfigs;
  Common::SoundsConfig SoundsConfig;
  Common::ToolsConfig ToolsConfig;
  Common::UnlockerPlatformViewConfig UnlockerPlatformViewConfig;
  Common::HexViewConfig HexViewConfig;
  Common::StandardAnimationTypesConfig StandardAnimationTypesConfig;
  Common::QuestTreeConfig QuestTreeConfig;
  Common::DialogsConfig DialogsConfig;
  Common::PeriodicEventsConfig PeriodicEventsConfig;
  Common::PushNotificationConfig PushNotificationConfig;
  Common::AdsConfig AdsConfig;
  Common::InterstitialsConfig InterstitialsConfig;
  Common::AdBannerConfig AdBannerConfig;
  Common::WorkbenchResourcePurchaseCoefficientsConfig WorkbenchResourcePurchaseCoefficientsConfig;
  Common::FeaturesConfig FeaturesConfig;
  // Read apart from the described members, as the maps are.
  Common::ScenariosConfig ScenariosConfig;
  IAPConfig DefaultIAPConfig;
  Common::ShopConfig ShopConfig;
  Common::PlanetsConfig PlanetsConfig;
  Common::SkinsConfig SkinsConfig;
  Common::BonusesConfig BonusesConfig;
  Common::RateUsConfig RateUsConfig;
  Common::CommonPrices CommonPrices;
  ApplicationVersionConfig DefaultApplicationVersionConfig;
  Common::RespawnConfig RespawnConfig;
  VibrationSettings DefaultVibrationSettings;
  Common::GearsConfig GearsConfig;
  Common::SubscriptionConfig SubscriptionConfig;
  Common::InternetConfig InternetConfig;

  // Searches the list from the front by id and throws when no map has it, so callers need not
  // check the result.
  const MapConfig& GetMapConfig(const std::string& id) const;
};

}  // namespace Varnholt::Common

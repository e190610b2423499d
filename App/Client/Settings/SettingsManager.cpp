/*
 * Finds the pictures and texts that windows show for items and bonuses. Most lookups go to the
 * shared game settings, but tools are first sought by asset name and skins are drawn from their
 * own asset. Bonus lookups reuse the item lookup when the bonus is about a resource.
 */
#include "App/Client/Settings/SettingsManager.h"

#include <fmt/core.h>

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;
using Icon = Engine::AssetRef<Engine::Sprite>;

namespace {

// "Axe_02" for the tier 1.
Icon FindToolIcon(ItemType tool, int tier) {
  Engine::Assets& assets = Engine::Application::Current().GetAssets();
  const std::string key = fmt::format("{}_{:02}", Engine::EnumName(tool), tier + 1);
  // Asking Has first makes a missing tier picture an empty icon, which lets the caller fall back
  // to another one.
  return assets.Has(Engine::Sprite::AssetKind, key) ? assets.Get<Engine::Sprite>(key) : Icon();
}

// The icon is drawn from the skin itself. A skin that cannot be loaded must not end the window that lists it.
Icon FindSkinIcon(int id) {
  Icon icon;
  const SkinConfig* const skin =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig.GetSkinConfig(id);
  if (!skin) return icon;
  // If the load fails inside the guard, `icon` keeps its empty value and is returned as such.
  Engine::Guard("Client skin data", [&] {
    icon = Engine::Application::Current().GetAssets().Get<Engine::Sprite>(GetSkinAssetKey(*skin));
  });
  return icon;
}

}  // namespace

bool SettingsManager::IsShown(ItemType countedItem) const {
  const ItemSettings* const settings = _settings->ItemsSettings.GetItemSettings(countedItem);
  return settings && settings->Icon;
}

Icon SettingsManager::GetIconByItemType(ItemType itemType, int token) const {
  const ItemsSettings& items = _settings->ItemsSettings;
  // For a feature the number is turned back into its string token, which is the key of the icon
  // table.
  if (itemType == ItemType::BonusFeature) {
    const Icon* const icon = FindIn(items.FeatureIcons, TokenRegistry::GetStringToken(token));
    return icon ? *icon : Icon();
  }
  if (itemType == ItemType::Skin) return FindSkinIcon(token);
  // A tool without a picture for its tier falls through to the general icon in the item settings.
  if (StaticCaches::IsItem(StaticCaches::ToolItems, itemType)) {
    if (const Icon icon = FindToolIcon(itemType, token)) return icon;
  }
  const ItemSettings* const settings = items.GetItemSettings(itemType);
  if (settings && settings->Icon) return settings->Icon;
  EngineLoggerUtils::Error("SettingsManager", "Can not find icon for {}", Engine::EnumName(itemType));
  return {};
}

std::optional<BonusSettingsData> SettingsManager::GetSkinBonusBonusSettings(const BonusConfig& bonus) const {
  // The cast gives null both when there is no additional data and when the data is of another
  // kind. The check below tells them apart: no data is fine, another kind is an error.
  const auto* const resource = dynamic_cast<const ResourceBonusAdditionalData*>(bonus.AdditionalData.get());
  const BonusSettings* const settings = FindIn(_settings->BonusesSettings.Bonuses, bonus.BonusType);
  if (!settings || (bonus.AdditionalData && !resource)) {
    EngineLoggerUtils::Error("Settings", "Missing bonus settings or settings handler for {}",
                             Engine::EnumName(bonus.BonusType));
    return std::nullopt;
  }
  // The token stays at its default 0 here, so a tool as resource would show its "_01" picture.
  return BonusSettingsData{.ValueString = BonusValue(bonus),
                           .DescriptionKey = settings->DescriptionKey,
                           .Icon = resource ? GetIconByItemType(resource->ItemType) : settings->Icon};
}

}  // namespace Varnholt::Client

/*
 * Fills the popup for an upgraded tool with its title, its icon and the tier and damage before and
 * after. NotificationManager calls SetData before it makes the view's object active. The damage
 * comes from the tool's config, and data.Tier is the new tier.
 */
#include "App/Client/ScreenNotifications/ToolUpgradeNotificationView.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/ScreenNotifications/NotificationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ToolUpgradeNotificationView, _toolTypeText, _toolIcon, _oldTierText, _newTierText,
                   _oldPowerText, _newPowerText);

namespace {

const char* TitleOf(ToolType tool) {
  switch (tool) {
    case ToolType::Sword: return "sword_upgrade_title";
    case ToolType::Axe: return "axe_upgrade_title";
    // Every other type lands here, ToolType::None included.
    default: return "pickaxe_upgrade_title";
  }
}

}  // namespace

void ToolUpgradeNotificationView::SetData(const ToolUpgradeNotificationData& data) {
  const ToolConfig& tool =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ToolsConfig.GetTool(data.ToolType);
  const auto powerOf = [&](int tier) {
    const ToolTierConfig* const config = tool.GetTierConfig(tier);
    // A fraction of the damage is cut off, and a tier without a config shows as 0.
    return std::to_string(config ? static_cast<int>(config->Damage) : 0);
  };
  _toolTypeText->SetText(ManagerFactory::Get<LocalizationManager>().GetUIText(TitleOf(data.ToolType)));
  _toolIcon->SetSprite(
      ManagerFactory::Get<SettingsManager>().GetIconByItemType(ToItemType(data.ToolType), data.Tier));
  // Players count from 1.
  _oldTierText->SetText(std::to_string(data.Tier));
  // For a Tier of 2 the texts read 2 and 3, while the powers come from the configs of tiers 1 and
  // 2.
  _newTierText->SetText(std::to_string(data.Tier + 1));
  _oldPowerText->SetText(powerOf(data.Tier - 1));
  _newPowerText->SetText(powerOf(data.Tier));
}

}  // namespace Varnholt::Client

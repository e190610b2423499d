#include "App/Client/Gears/GearTexts.h"

#include <cmath>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

std::string ItemText(const std::string& key, const Engine::TextArgument& argument) {
  return ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString("Items", key, {argument});
}

}  // namespace

std::string DescribeGear(const GearConfig& gear, RarityType rarity) {
  return DescribeGear(gear, FormatGearValue(gear, std::abs(GetShownBonus(gear, rarity))));
}

std::string DescribeGear(const GearConfig& gear, const Engine::TextArgument& value) {
  return ItemText(gear.DescriptionKey, value);
}

float GetShownBonus(const GearConfig& gear, RarityType rarity) {
  const BonusesConfig& bonuses = ManagerFactory::Get<ConfigManager>().GetGameConfig().BonusesConfig;
  const std::vector<BonusConfig> kind = bonuses.GetBonusConfigsByType(gear.BonusType);
  const float value = gear.GetBonusValue(rarity);
  return value == 0 ? 0 : BonusValueForUI(value, !kind.empty() && kind.front().IsPercent, gear.BonusType);
}

std::string FormatGearValue(const GearConfig& gear, const Engine::TextArgument& value) {
  return ItemText(gear.ValueTemplateKey, value);
}

void ShowRarity(Engine::Text& text, RarityType rarity) {
  const RaritySettings* const settings =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().RaritiesSettings.GetRaritySettings(rarity);
  if (!settings) return;
  text.SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(settings->NameKey));
  text.SetColor(settings->Color);
}

}  // namespace Varnholt::Client

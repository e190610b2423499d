#include "App/Client/Gears/GearTexts.h"

#include <cmath>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

std::string ItemText(const std::string& key, const Engine::TextArgument& argument) {
  return ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString("Items", key, {argument});
}

const RaritySettings& SettingsOf(RarityType rarity) {
  const GameSettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings();
  return Need(settings.RaritiesSettings.GetRaritySettings(rarity), "No settings for {}", rarity);
}

}  // namespace

std::string DescribeGear(const GearConfig& gear, RarityType rarity) {
  return DescribeGear(gear, FormatGearValue(gear, GetShownBonus(gear, rarity)));
}

std::string DescribeGear(const GearConfig& gear, const Engine::TextArgument& value) {
  return ItemText(gear.DescriptionKey, value);
}

float GetShownBonus(const GearConfig& gear, RarityType rarity) {
  const BonusesConfig& bonuses = ManagerFactory::Get<ConfigManager>().GetGameConfig().BonusesConfig;
  const std::vector<BonusConfig> kind = bonuses.GetBonusConfigsByType(gear.BonusType);
  const float value = gear.GetBonusValue(rarity);
  if (value == 0) return 0;
  return std::abs(BonusValueForUI(value, !kind.empty() && kind.front().IsPercent, gear.BonusType));
}

std::string FormatGearValue(const GearConfig& gear, const Engine::TextArgument& value) {
  return ItemText(gear.ValueTemplateKey, value);
}

void ShowRarity(Engine::Text& text, RarityType rarity) {
  text.SetText(GetRarityName(rarity));
  // Light enough for letters with a dark outline.
  text.SetColor(Engine::Color(glm::mix(GetRarityColor(rarity), glm::vec4(1), 0.3f)));
}

std::string GetRarityName(RarityType rarity) {
  return ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(SettingsOf(rarity).NameKey);
}

Engine::Color GetRarityColor(RarityType rarity) {
  return SettingsOf(rarity).Color;
}

std::string DescribeRarityChance(RarityType rarity, float chance) {
  const RaritySettings& settings = SettingsOf(rarity);
  return ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
      settings.NameKey + "_gear_chance", {Engine::ToHexText(settings.Color), chance * 100});
}

}  // namespace Varnholt::Client

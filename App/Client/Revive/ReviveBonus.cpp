/*
 * Builds the text, description key and icon of the bonus that follows a respawn. The value comes
 * from the game config, the looks from the respawn settings, with the general settings of that
 * bonus type as a fallback.
 */
#include "App/Client/Revive/ReviveBonus.h"

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/Bonuses/BonusTraits.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {

using namespace Common;

std::optional<BonusSettingsData> FindReviveBonus() {
  const BonusConfig& bonus = ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig.RespawnBonus;
  if (bonus.BonusType == BonusType::None) return std::nullopt;
  const GameSettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings();
  const RespawnSettings& own = settings.RespawnSettings;
  // May be null when the type has no settings; the respawn settings then stand as they are, even
  // if empty.
  const BonusSettings* const kind = FindIn(settings.BonusesSettings.Bonuses, bonus.BonusType);
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  // A factor of 1.5 that is no percentage becomes "X1.5", or "X1,5" where the language has a
  // decimal comma. Other bonuses are written by BonusValue.
  const bool isMultiple = !bonus.IsPercent && TraitsOf(bonus.BonusType).Measure == BonusMeasure::Factor;
  return BonusSettingsData{
      .ValueString =
          isMultiple ? "X" + Engine::FormatValue(bonus.BonusValue, "0.##", separator) : BonusValue(bonus),
      .DescriptionKey =
          own.BonusDescriptionKey.empty() && kind ? kind->DescriptionKey : own.BonusDescriptionKey,
      .Icon = !own.BonusIcon && kind ? kind->Icon : own.BonusIcon};
}

}  // namespace Varnholt::Client

#include "App/Client/Revive/ReviveBonus.h"

#include <fmt/core.h>

#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

std::optional<BonusSettingsData> GetReviveBonusSettings() {
  const BonusConfig& bonus = ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig.RespawnBonus;
  auto settings = ManagerFactory::Get<SettingsManager>().GetSkinBonusBonusSettings(bonus);
  if (settings && !bonus.IsPercent) settings->ValueString = fmt::format("X{}", bonus.BonusValue);
  return settings;
}

}  // namespace Varnholt::Client

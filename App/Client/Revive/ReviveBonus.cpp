#include "App/Client/Revive/ReviveBonus.h"

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {

using namespace Common;

std::string GetReviveBonusStrength() {
  const BonusConfig& bonus = ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig.RespawnBonus;
  if (bonus.IsPercent) return BonusValue(bonus.BonusValue, true);
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  return "X" + Engine::FormatValue(bonus.BonusValue, "0.##", separator);
}

}  // namespace Varnholt::Client

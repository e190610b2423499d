#include "App/Client/Revive/ReviveBonus.h"

#include <fmt/core.h>

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

std::string GetReviveBonusStrength() {
  const BonusConfig& bonus = ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig.RespawnBonus;
  return bonus.IsPercent ? BonusValue(bonus.BonusValue, true) : fmt::format("X{}", bonus.BonusValue);
}

}  // namespace Varnholt::Client

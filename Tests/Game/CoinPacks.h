#pragma once

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt {

// What the shop gives for money today. The player's first pack brings more.
inline int CoinsIn(const std::string& pack, bool isFirst = false) {
  const Common::GameConfig& config = Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
  const Common::HardCurrencyPurchaseConfig& sold =
      Common::Need(config.ShopConfig.HardCurrencyShopBlockConfig.GetHardCurrencyPurchaseById(pack),
                   "The shop no longer sells {}: let the tests buy other coins", pack);
  return sold.HardCurrencyCount +
         Common::CalculateBonusValue(sold.HardCurrencyCount, isFirst ? sold.PurchasePercentBonus : 0);
}

}  // namespace Varnholt

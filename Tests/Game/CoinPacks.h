#pragma once

#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/GameConfig.h"

namespace Varnholt {

// What the shop gives for money today. The player's first pack brings more.
inline int CoinsIn(const std::string& pack, bool isFirst = false) {
  const Common::GameConfig& config = Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
  const Common::HardCurrencyPurchaseConfig& sold =
      *config.ShopConfig.HardCurrencyShopBlockConfig.GetHardCurrencyPurchaseById(pack);
  return sold.HardCurrencyCount * (isFirst ? 100 + sold.PurchasePercentBonus : 100) / 100;
}

}  // namespace Varnholt

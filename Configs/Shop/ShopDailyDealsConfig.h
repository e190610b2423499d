#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct DailyDealFreeItemConfig {
  static const Engine::Record& Description();

  Common::ItemType ItemType{};
  int Amount = 0;
  // The deal is something that a deposit gives, instead of the item above.
  bool IsAmountMustBeGenerated = false;
};

// Each day the shop sells things that the hero could gather himself.
struct ShopDailyDealsConfig {
  static const Engine::Record& Description();

  // Deals are drawn from deposits that ask for tiers so far below and above those of the hero's axe and
  // pickaxe.
  int ToolsLevelDown = 1;
  int ToolsLevelUp = 1;
  std::vector<ResourceDepositType> ExcludedItems;
  // A step is this many times what the deposit holds. A deal has 1 to PositionMultiplier - 1 steps.
  int Multiplier = 20;
  int PositionMultiplier = 3;
  // Hard currency for each step.
  int PriceStep = 3;

  int GeneratedPositions = 5;
  int FreePositions = 1;
  std::vector<DailyDealFreeItemConfig> DailyDealFreeItems;

  // New deals come early for a price, or for an ad every so many hours.
  ItemAmountSerializable RefreshPrice;
  float AdsTimerInHours = 0;
};

}  // namespace Varnholt::Common

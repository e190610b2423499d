#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct DailyDealFreeItemConfig {
  static const Engine::Record& Description();

  Common::ItemType ItemType{};
  int Amount = 0;
  // Instead of the item: what some deposit gives.
  bool IsAmountMustBeGenerated = false;
};

// Each day the shop sells things that the hero could gather himself.
struct ShopDailyDealsConfig {
  static const Engine::Record& Description();

  // Of deposits for these tiers around the hero's axe and pickaxe.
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

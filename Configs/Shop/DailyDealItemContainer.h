#pragma once

#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

// One of the day's deals in the shop.
struct DailyDealItemContainer {
  static const Engine::Record& Description();

  ItemAmountSerializable Item;
  bool IsBought = false;
  bool IsFreeSlot = false;
  // Hard currency; free slots have none.
  ItemAmountSerializable Price;
};

}  // namespace Varnholt::Common

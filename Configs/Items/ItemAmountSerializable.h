#pragma once

#include <string>
#include <vector>

#include "Vocabulary/EnumTypes.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// An amount of something as design data write it: prices, requirements, rewards.
struct ItemAmountSerializable {
  static const Engine::Record& Description();

  Common::ItemType ItemType{};
  int Amount = 0;
  // The name of a token, the tier of a gear, the hex "x_y" or the id of an object to be unlocked.
  std::string Data;

  // Leaves out the data, whose meaning depends on the item.
  ItemAmount ToItemAmount() const { return {ItemType, Amount}; }
  // "[Wood/5/]"
  std::string ToString() const;

  friend bool operator==(const ItemAmountSerializable&, const ItemAmountSerializable&) = default;
};

using ItemAmounts = std::vector<ItemAmountSerializable>;

struct CommonPrices {
  static const Engine::Record& Description();

  ItemAmountSerializable AdsSkipPrice;
};

}  // namespace Varnholt::Common

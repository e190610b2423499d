#pragma once

#include <string>

#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// An amount of something. What `Amount` and `Data` mean depends on the item's class.
struct ItemAmount {
  static const Engine::Record& Description();
  static constexpr int NoData = -1;

  Common::ItemType ItemType{};
  int Amount = 0;
  int Data = NoData;

  // Wraps around like the 32-bit numbers in the save.
  ItemAmount Times(int multiplier) const;
  // "Wood - 5", "Gum[3] - 1"
  std::string ToString() const;

  friend bool operator==(const ItemAmount&, const ItemAmount&) = default;
};

}  // namespace Varnholt::Common

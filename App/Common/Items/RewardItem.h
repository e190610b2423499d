#pragma once

#include <vector>

#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct ItemAmountSerializable;

// What a reward of the design data gives. Its data name the rarity of a gear, a token, or the feature whose
// bonus it is.
ItemAmount ToRewardItem(const ItemAmountSerializable& reward);
std::vector<ItemAmount> ToRewardItems(const std::vector<ItemAmountSerializable>& rewards);
// Whether items of this type are counted. Of all others, such as tools, the amount says which one it is.
bool HasCount(ItemType type);

}  // namespace Varnholt::Common

#pragma once

#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct ItemAmountSerializable;

// What a reward of the design data gives. Its data name the rarity of a gear, a token, or the feature whose
// bonus it is.
ItemAmount ToRewardItem(const ItemAmountSerializable& reward);

}  // namespace Varnholt::Common

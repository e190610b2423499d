#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// How the store sells a product.
DESCRIBED_ENUM(ProductType, Consumable = 0, NonConsumable = 1, Subscription = 2);

}  // namespace Varnholt::Common

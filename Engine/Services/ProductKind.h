#pragma once

#include "Engine/Records/Enum.h"

namespace Engine {

// Whether a product of the store can be bought again and again, once for ever, or for a while.
DESCRIBED_ENUM(ProductKind, Consumable = 0, NonConsumable = 1, Subscription = 2);

}  // namespace Engine

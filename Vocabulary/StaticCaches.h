#pragma once

#include <vector>

#include "Vocabulary/EnumTypes.h"

// The fixed sets of items that rules ask for.
namespace Varnholt::Common::StaticCaches {

using ItemSet = std::vector<ItemType>;

extern const ItemSet CurrencyItems;
// Resources that loot multipliers and larger deposits leave as they are.
extern const ItemSet DoubleGatherExceptionsItems;
extern const ItemSet SnackGearItems;
extern const ItemSet NeuralImplantGearItems;
extern const ItemSet ArtifactGearItems;
extern const ItemSet BoosterGearItems;
extern const ItemSet GearItems;
extern const ItemSet ChestKeysItems;
extern const ItemSet ToolItems;
extern const ItemSet DataItems;
extern const ItemSet ResourceItems;

bool IsItem(const ItemSet& set, ItemType type);

}  // namespace Varnholt::Common::StaticCaches

#pragma once

#include <string_view>
#include <vector>

#include "Vocabulary/ItemType.h"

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
// Rewards that are shown without a number.
extern const ItemSet NotCountable;

inline constexpr std::string_view InventoryLabelStr = "Inventory_label";
inline constexpr std::string_view SkinShopLabelStr = "Skin_shop_label";
inline constexpr std::string_view ShopHardCurrencyLabelStr = "Shop_hard_currency_label";
inline constexpr std::string_view HUDHardCurrencyLabelStr = "HUD_hard_currency_label";
inline constexpr std::string_view HUDSkipitLabelStr = "HUD_skipit_label";
inline constexpr std::string_view ShopSkipitLabelStr = "Shop_skipit_label";

bool IsItem(const ItemSet& set, ItemType type);

}  // namespace Varnholt::Common::StaticCaches

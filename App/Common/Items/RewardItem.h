#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// What a reward of the design data gives. Its data name the rarity of a gear, a token, or the feature whose
// bonus it is.
ItemAmount ToRewardItem(const ItemAmountSerializable& reward);
std::vector<ItemAmount> ToRewardItems(const std::vector<ItemAmountSerializable>& rewards);
// What the player sees of them: tokens are for the game alone.
ItemAmounts ShownRewards(ItemAmounts rewards);
// The same for this hero: an outfit that he has comes as its price.
ItemAmounts ShownRewards(Engine::World& world, ItemAmounts rewards);
// Whether the hero has it: so many of them, a tool that is at least as good, or this outfit or token.
bool HasItem(Engine::World& world, const ItemAmount& item);
// The same for what nobody has twice: tools, outfits and tokens.
bool HasAlready(Engine::World& world, const ItemAmount& item);
// Whether the hero gains anything by it. He does not by a tool that is no better than his own, by an outfit
// or a token that he has, nor by experience once there is no higher level.
bool IsOfUse(Engine::World& world, const ItemAmount& gift);
// What the hero sees himself get of these. What he has already is left out, too.
ItemAmounts FindSeenGifts(Engine::World& world, ItemAmounts rewards);

}  // namespace Varnholt::Common

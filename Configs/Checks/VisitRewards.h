#pragma once

#include <functional>
#include <set>
#include <string>

#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct GameConfig;
struct ItemAmountSerializable;

using VisitReward = std::function<void(const std::string& place, const ItemAmountSerializable&)>;

// Calls `visit` with the place and the item for everything that the player can be given, wherever the data
// say so.
void VisitRewards(const GameConfig& config, const VisitReward& visit);
// Only what he is promised again and again, also when he has it already.
void VisitRepeatedRewards(const GameConfig& config, const VisitReward& visit);
// What a price, a requirement, a quest or a chest of gear wants.
std::set<ItemType> FindWhatIsAskedFor(const GameConfig& config);
// Whether the player sees what is given there. A token among other things stays out of sight.
bool IsShown(const std::string& place, const ItemAmountSerializable& reward);

}  // namespace Varnholt::Common

#pragma once

#include <functional>
#include <string>

namespace Varnholt::Common {

struct GameConfig;
struct ItemAmountSerializable;

// Calls `visit` with the place and the item for everything that the player can be given, wherever the data
// say so.
void VisitRewards(const GameConfig& config,
                  const std::function<void(const std::string& place, const ItemAmountSerializable&)>& visit);

}  // namespace Varnholt::Common

#pragma once

#include <set>

#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

struct GameConfig;

// What no deposit and no converter gives, but somebody else, and what the player has had of it. What only
// money buys does not count.
class Gifts {
 public:
  explicit Gifts(const GameConfig& config);

  // Both return whether there was anything new.
  bool Take(const ItemAmounts& gifts);
  bool TakeFrom(const Gifts& other);

  bool Have(ItemType item) const { return _anywhere.contains(item) || _taken.contains(item); }
  bool ComeOnlyWithQuests(ItemType item) const { return _ofQuests.contains(item); }
  size_t CountTaken() const { return _taken.size(); }

 private:
  // Those that come wherever the hero is, those that only traders, chests and other things on maps give, and
  // those that only quests give when they are done.
  std::set<ItemType> _anywhere, _onMaps, _ofQuests;
  std::set<ItemType> _taken;
};

}  // namespace Varnholt::Common

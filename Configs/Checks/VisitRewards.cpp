#include "Configs/Checks/VisitRewards.h"

#include <algorithm>

#include "Configs/Checks/ContentWalk.h"
#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {
namespace {

// Whether the field holds something for the player. Amounts in all other fields are asked of him.
bool IsGiven(const Engine::Field& field) {
  constexpr std::string_view Names[] = {"Reward", "Loot", "Resources", "FreeItems"};
  return std::ranges::any_of(
      Names, [&](std::string_view name) { return field.Name.find(name) != std::string::npos; });
}

}  // namespace

void VisitRewards(const GameConfig& config,
                  const std::function<void(const std::string&, const ItemAmountSerializable&)>& visit) {
  const VisitValue pick = [&](const std::string& place, const Engine::Field& field, const Engine::Type& type,
                              const void* value) {
    if (&type == &Engine::TypeOf<ItemAmountSerializable>() && IsGiven(field))
      visit(place, *static_cast<const ItemAmountSerializable*>(value));
  };
  WalkContent(config, pick);
}

}  // namespace Varnholt::Common

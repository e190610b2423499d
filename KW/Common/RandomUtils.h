#pragma once

#include <iterator>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

#include "Engine/Core/Random.h"

// What chance decides. How items with weights are drawn stands in WeightedList.h; Engine::Random shuffles.
namespace KW {

// True in `percent` of 100 cases. 0 never comes true, 100 always does.
inline bool IsChanceSuccess(Engine::Random& chance, float percent) {
  return percent != 0 && chance.Range(0.0f, 100.0f) <= percent;
}

// Any element of a list, a set or a map. Both throw when there is none.
template <class Items>
auto GetRandomIndexAndElement(Engine::Random& chance, const Items& items) {
  if (items.empty()) throw std::out_of_range("There is nothing to choose from");
  const int index = chance.Range(0, static_cast<int>(items.size()));
  return std::pair<int, const typename Items::value_type&>(index, *std::next(items.begin(), index));
}
template <class Items>
const auto& GetRandomElement(Engine::Random& chance, const Items& items) {
  return GetRandomIndexAndElement(chance, items).second;
}

// So many different elements in the order in which they were drawn. If all are wanted, they keep their order.
template <class List>
auto GetRandomElements(Engine::Random& chance, const List& list, int count) {
  const int size = static_cast<int>(list.size());
  if (count >= size) return std::vector(list.begin(), list.end());
  std::vector<typename List::value_type> drawn;
  // A shuffled list would begin like this. Only the places that differ from the given list are kept.
  std::unordered_map<int, int> moved;
  const auto at = [&](int place) { return moved.contains(place) ? moved.at(place) : place; };
  for (int left = size; left > size - count; --left) {
    const int place = chance.Range(0, left);
    drawn.push_back(list[static_cast<size_t>(at(place))]);
    moved[place] = at(left - 1);
  }
  return drawn;
}

}  // namespace KW

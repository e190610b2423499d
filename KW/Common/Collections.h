#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <glm/vec2.hpp>
#include <ranges>
#include <stdexcept>
#include <string>
#include <unordered_set>
#include <utility>
#include <vector>

// What the standard library lacks for lists and maps. Random picks stand in RandomUtils.h.
namespace KW {

template <class List>
bool ContainsIndex(const List& list, int index) {
  return index >= 0 && index < std::ssize(list);
}
// Whether the place lies in a grid, which is a list of columns.
template <class Grid>
bool ContainsIndex(const Grid& grid, int x, int y) {
  return ContainsIndex(grid, x) && ContainsIndex(grid[static_cast<size_t>(x)], y);
}
template <class Grid>
bool ContainsIndex(const Grid& grid, const glm::ivec2& place) {
  return ContainsIndex(grid, place.x, place.y);
}

// The first element for an index before the list, the last for one behind it. Throws when the list is empty.
template <class List>
const auto& GetElementByClampedIndex(const List& list, int index) {
  if (list.empty()) throw std::out_of_range("The list is empty");
  return list[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(list.size()) - 1))];
}

// A missing key gives an empty value: 0, "", null.
template <class Map>
typename Map::mapped_type GetValueOrDefault(const Map& map, const typename Map::key_type& key) {
  const auto found = map.find(key);
  return found != map.end() ? found->second : typename Map::mapped_type{};
}

// The two neighbours between which the value lies, for all that is interpolated. `key` gives the number by
// which the list is sorted. Beyond an end, they are the two at that end; of a single element, that one twice.
template <class List, class Key>
auto GetRangeFromAscSortedCollection(const List& list, float value, const Key& key) {
  using Item = typename List::value_type;
  if (list.empty()) return std::pair<Item, Item>();
  const auto last = std::prev(list.end());
  if (last == list.begin()) return std::pair<Item, Item>(*last, *last);
  const float target = std::min(value, static_cast<float>(key(*last)));
  const auto upper =
      std::find_if(std::next(list.begin()), last, [&](const Item& item) { return !(key(item) < target); });
  return std::pair<Item, Item>(*std::prev(upper), *upper);
}

// "1, 2, 3" for a line in a log; "null" for nothing, and "" for an element without text.
template <class Items, class ToText>
std::string ToFormattedString(const Items& items, const ToText& toText, char separator = ',') {
  std::string all;
  for (const auto& item : items) {
    const std::string text = toText(item);
    if (!all.empty()) all += {separator, ' '};
    all += text.empty() ? "\"\"" : text;
  }
  return all.empty() ? "null" : all;
}
template <class Items>
std::string ToFormattedString(const Items& items) {
  return ToFormattedString(items, [](const auto& item) { return fmt::format("{}", item); });
}

// Keeps the first of equal elements.
template <class T>
void RemoveDuplicates(std::vector<T>& list) {
  std::unordered_set<T> known;
  std::erase_if(list, [&](const T& item) { return !known.insert(item).second; });
}

// Changes nothing when the element is not in the list.
template <class T>
void MoveToTheEnd(std::vector<T>& list, const T& element) {
  const auto found = std::ranges::find(list, element);
  if (found != list.end()) std::rotate(found, std::next(found), list.end());
}

}  // namespace KW

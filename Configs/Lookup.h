#pragma once

#include <fmt/core.h>

#include <functional>
#include <vector>

#include "Engine/Records/Enum.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Common {

// How lists of design data are searched: `key` is the member, or a function of an entry, that must equal
// `value`. Each gives null when nothing fits.
template <class T, class Key, class Value>
const T* FindFirst(const std::vector<T>& list, Key key, const Value& value) {
  const auto found =
      std::find_if(list.begin(), list.end(), [&](const T& item) { return std::invoke(key, item) == value; });
  return found != list.end() ? &*found : nullptr;
}

template <class T, class Key, class Value>
const T* FindLast(const std::vector<T>& list, Key key, const Value& value) {
  const auto found = std::find_if(list.rbegin(), list.rend(),
                                  [&](const T& item) { return std::invoke(key, item) == value; });
  return found != list.rend() ? &*found : nullptr;
}

// The same in a map, by its key.
template <class Map>
const typename Map::mapped_type* FindIn(const Map& map, const typename Map::key_type& key) {
  const auto found = map.find(key);
  return found != map.end() ? &found->second : nullptr;
}

// For callers that cannot do without the entry. `missing` tells what is missing, with {} for the value.
template <class T, class Value>
const T& Need(const T* found, std::string_view missing, const Value& value) {
  if (found) return *found;
  if constexpr (Engine::DescribedEnum<Value>) {
    throw VarnholtException(fmt::format(fmt::runtime(missing), Engine::EnumName(value)));
  } else {
    throw VarnholtException(fmt::format(fmt::runtime(missing), value));
  }
}

}  // namespace Varnholt::Common

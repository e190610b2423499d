#pragma once

#include <algorithm>
#include <initializer_list>
#include <utility>
#include <vector>

namespace Engine {

// A map that keeps the order in which its keys came. Meant for the dozens of entries that design data and
// inventories hold: keys are searched one by one.
template <class K, class V>
class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<K, V>;
  using iterator = typename std::vector<value_type>::iterator;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> items) {
    for (const value_type& item : items) (*this)[item.first] = item.second;
  }

  V& operator[](const K& key) {
    if (const iterator found = find(key); found != end()) return found->second;
    return _items.emplace_back(key, V{}).second;
  }

  iterator find(const K& key) {
    return std::find_if(begin(), end(), [&](const value_type& item) { return item.first == key; });
  }
  const_iterator find(const K& key) const { return const_cast<OrderedMap*>(this)->find(key); }
  bool contains(const K& key) const { return find(key) != end(); }
  // The value, or null.
  const V* Find(const K& key) const {
    const const_iterator found = find(key);
    return found != end() ? &found->second : nullptr;
  }
  V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }

  bool erase(const K& key) {
    return std::erase_if(_items, [&](const value_type& item) { return item.first == key; }) > 0;
  }
  iterator erase(const_iterator position) { return _items.erase(position); }
  void clear() { _items.clear(); }
  size_t size() const { return _items.size(); }
  bool empty() const { return _items.empty(); }

  iterator begin() { return _items.begin(); }
  iterator end() { return _items.end(); }
  const_iterator begin() const { return _items.begin(); }
  const_iterator end() const { return _items.end(); }

  friend bool operator==(const OrderedMap&, const OrderedMap&) = default;

 private:
  std::vector<value_type> _items;
};

}  // namespace Engine

#pragma once

#include <stdexcept>
#include <unordered_map>

namespace KW {

// Pairs that are found from either side. Each key and each value occurs once.
template <class K, class V>
class DoubleDictionary {
 public:
  // Throws, and changes nothing, when either is already there.
  void AddItem(const K& key, const V& value) {
    if (HasKey(key) || HasValue(value)) throw std::invalid_argument("The key or value is already there");
    _values.emplace(key, value);
    _keys.emplace(value, key);
  }
  // Both throw when there is no such pair.
  void RemoveByKey(const K& key) { Remove(key, GetValue(key)); }
  void RemoveByValue(const V& value) { Remove(GetKey(value), value); }
  void Clear() {
    _values.clear();
    _keys.clear();
  }

  int Count() const { return static_cast<int>(_values.size()); }
  const V& GetValue(const K& key) const { return _values.at(key); }
  const K& GetKey(const V& value) const { return _keys.at(value); }
  bool HasKey(const K& key) const { return _values.contains(key); }
  bool HasValue(const V& value) const { return _keys.contains(value); }
  const std::unordered_map<K, V>& GetItems() const { return _values; }

 private:
  // Copies, because whoever removes a pair may name it by what the dictionary itself has given him.
  void Remove(K key, V value) {
    _values.erase(key);
    _keys.erase(value);
  }

  std::unordered_map<K, V> _values;
  std::unordered_map<V, K> _keys;
};

}  // namespace KW

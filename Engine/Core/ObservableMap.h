#pragma once

#include "Engine/Core/OrderedMap.h"
#include "Engine/Core/Signal.h"

namespace Engine {

// A map that tells of every change of its entries. Storing an equal value counts as a change; editing a list
// that an entry holds does not.
template <class K, class V>
class ObservableMap {
 public:
  const OrderedMap<K, V>& Items() const { return _items; }
  const V* Find(const K& key) const { return _items.Find(key); }
  // To edit a value in place, without telling anyone.
  V* Edit(const K& key) { return _items.Find(key); }

  void Set(const K& key, V value) {
    if (V* const known = _items.Find(key)) {
      const V old = std::exchange(*known, value);
      Replaced.Publish(key, value, old);
    } else {
      _items[key] = value;
      Added.Publish(key, value);
    }
  }
  void Remove(const K& key) {
    if (_items.erase(key)) Removed.Publish(key);
  }

  Signal<K, V> Added{"Added"};
  // Key, new value, old value.
  Signal<K, V, V> Replaced{"Replaced"};
  Signal<K> Removed{"Removed"};

 private:
  OrderedMap<K, V> _items;
};

}  // namespace Engine

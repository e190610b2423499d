#pragma once

#include <vector>

#include "Engine/Core/Random.h"

namespace KW {

// Draws items as often as their weights say: one of weight 3 comes three times as often as one of weight 1.
template <class T>
class WeightedList {
 public:
  // No weight is below 0. An item of weight 0 is never drawn.
  void Add(float weight, T item) {
    _items.push_back({std::move(item), weight});
    _totalWeight += weight;
  }
  void Clear() {
    _items.clear();
    _totalWeight = 0;
  }
  int Count() const { return static_cast<int>(_items.size()); }

  // Both are null when nothing has a weight.
  const T* GetRandomItem(Engine::Random& chance) const {
    double target = chance.Fraction() * _totalWeight;
    const T* last = nullptr;
    for (const WeightedItem& item : _items) {
      if (item.Weight <= 0) continue;
      if (target < item.Weight) return &item.Item;
      target -= item.Weight;
      last = &item.Item;
    }
    // Rounding may leave a hair's breadth behind the last one.
    return last;
  }
  const T* GetMostProbableItem() const {
    const WeightedItem* best = nullptr;
    for (const WeightedItem& item : _items) {
      if (item.Weight > (best ? best->Weight : 0)) best = &item;
    }
    return best ? &best->Item : nullptr;
  }

 private:
  struct WeightedItem {
    T Item;
    float Weight = 0;
  };

  std::vector<WeightedItem> _items;
  double _totalWeight = 0;
};

}  // namespace KW

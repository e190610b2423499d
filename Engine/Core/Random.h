#pragma once

#include <cstdint>
#include <span>
#include <utility>

namespace Engine {

// A stream of chance. The game has one for its rules and one for its looks, so that a new sparkle never
// changes the loot. The same seed gives the same numbers on every machine.
class Random {
 public:
  explicit Random(uint64_t seed = 1) : _state(seed) {}

  // In [0, 1], both ends included.
  float Value();
  // In [0, 1), for picking from a weighted list.
  double Fraction();
  // In [from, to], both ends included.
  float Range(float from, float to) { return from + (to - from) * Value(); }
  // In [from, to), the upper end excluded. An empty range gives its lower end.
  int Range(int from, int to);
  // True in `percent` of 100 cases: draws 1 to 100, both included.
  bool Percent(int percent) { return Range(1, 101) <= percent; }

  template <class T>
  void Shuffle(std::span<T> items) {
    for (int i = static_cast<int>(items.size()) - 1; i > 0; --i) std::swap(items[i], items[Range(0, i + 1)]);
  }

 private:
  uint64_t Next();

  uint64_t _state;
};

}  // namespace Engine

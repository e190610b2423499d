#include "Engine/Core/Random.h"

namespace Engine {

// SplitMix64: small, quick, and good enough for loot and sparkles.
uint64_t Random::Next() {
  uint64_t x = (_state += 0x9E3779B97F4A7C15u);
  x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9u;
  x = (x ^ (x >> 27)) * 0x94D049BB133111EBu;
  return x ^ (x >> 31);
}

float Random::Value() {
  constexpr uint32_t steps = (1u << 24) - 1;
  return static_cast<float>(Next() >> 40) / static_cast<float>(steps);
}

double Random::Fraction() {
  return static_cast<double>(Next() >> 11) / static_cast<double>(1ull << 53);
}

int Random::Range(int from, int to) {
  if (to <= from) return from;
  const uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
  return static_cast<int>(from + static_cast<int64_t>(Next() % count));
}

}  // namespace Engine

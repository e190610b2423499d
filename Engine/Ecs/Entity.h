#pragma once

#include <compare>
#include <cstdint>
#include <functional>

namespace Engine {

class Record;

// The handle of an entity. It stays harmless after the entity, and after its world: both then answer
// "absent". An index is never given out twice in one world, and the smaller one was created first.
struct Entity {
  static const Record& Description();

  int32_t Index = 0;
  int32_t World = 0;

  // Whether it names an entity at all, dead or alive. Whether that one lives is for its world to say.
  explicit operator bool() const { return World != 0; }
  auto operator<=>(const Entity&) const = default;
};

}  // namespace Engine

template <>
struct std::hash<Engine::Entity> {
  size_t operator()(Engine::Entity entity) const {
    return std::hash<uint64_t>()(static_cast<uint64_t>(entity.World) << 32 |
                                 static_cast<uint32_t>(entity.Index));
  }
};

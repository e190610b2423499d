#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <vector>

namespace Engine {

// What a component is, as one line of its type; without it, plain data. A type without fields is a tag.
//
//   struct C_Respawn { static constexpr auto Kind = Engine::Class | Engine::Enableable; ... };
enum class ComponentKind : uint8_t { Data = 0, Enableable = 1, Buffer = 2, Class = 4, Cleanup = 8 };

constexpr ComponentKind operator|(ComponentKind a, ComponentKind b) {
  return static_cast<ComponentKind>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Includes(ComponentKind kind, ComponentKind part) {
  return (static_cast<int>(kind) & static_cast<int>(part)) != 0;
}

// Can be switched off and on while its data stay.
inline constexpr ComponentKind Enableable = ComponentKind::Enableable;
// The type is the element of a list.
inline constexpr ComponentKind Buffer = ComponentKind::Buffer;
// One object that others may hold on to: it stays itself until another one is put in its place.
inline constexpr ComponentKind Class = ComponentKind::Class;
// Outlives its entity, until it is removed.
inline constexpr ComponentKind Cleanup = ComponentKind::Cleanup;

template <class T>
constexpr ComponentKind KindOf() {
  if constexpr (requires {
                  { T::Kind } -> std::same_as<const ComponentKind&>;
                }) {
    return T::Kind;
  } else {
    return ComponentKind::Data;
  }
}

template <class T>
concept BufferComponent = Includes(KindOf<T>(), Buffer);
template <class T>
concept ClassComponent = Includes(KindOf<T>(), Class);
template <class T>
concept EnableableComponent = Includes(KindOf<T>(), Enableable);

// What one reads and writes: a list for a buffer, the component itself for all others.
template <class T>
using Content = std::conditional_t<BufferComponent<T>, std::vector<T>, T>;
// The same by reference, for reading only where the component is named as const.
template <class T>
using Reference = std::conditional_t<std::is_const_v<T>, const Content<std::remove_const_t<T>>&, Content<T>&>;

}  // namespace Engine

#pragma once

#include "Engine/Core/TypeName.h"
#include "Engine/Records/JsonValue.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// A list of all that exists, each with its index, name and components. Only described components show their
// fields.
Engine::JsonValue DumpWorld(Engine::World& world);

// What such a dump says of an entity's component; null when it has none.
template <class Component>
const Engine::JsonValue* FindIn(const Engine::JsonValue& components) {
  static const std::string name = Engine::ShortTypeName(typeid(Component));
  return components.Find(name);
}

// JSON has no words for infinite numbers, but a dump shows them.
void SpellOutInfinities(Engine::JsonValue& json);

}  // namespace Varnholt::Common

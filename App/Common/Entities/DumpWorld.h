#pragma once

#include "Engine/Records/JsonValue.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// A list of all that exists, each with its index, name and components. Only described components show their
// fields.
Engine::JsonValue DumpWorld(Engine::World& world);

// JSON has no words for infinite numbers, but a dump shows them.
void SpellOutInfinities(Engine::JsonValue& json);

}  // namespace Varnholt::Common

#pragma once

#include "Engine/Records/JsonValue.h"

namespace Engine {
class Clock;
}

namespace Varnholt::Server {

// Saves may come from anyone, and from times when a clock was wrong. Here they are made fit for use, so that
// nobody who counts on with their values has to care:
//
// 1. Numbers that this game can never have written are left out, and the record keeps its default.
// 2. Nothing has begun in the future.
//
// Returns whether anything changed.
bool MendValues(Engine::JsonValue& document, const Engine::Clock& clock);

}  // namespace Varnholt::Server

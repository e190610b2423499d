#pragma once

#include "Engine/Records/Json.h"

namespace Engine {

// Adds a fault for each field that a prefab must give and that is empty, for each list that is too short, and
// for each event that calls an operation which its target lacks. `json` is what the fields were read from.
void CheckRequiredFields(JsonReader& reader, const JsonValue& json, const Record& record, const void* object);

}  // namespace Engine

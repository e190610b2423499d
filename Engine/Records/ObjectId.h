#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "Engine/Core/DateTime.h"

namespace Engine {

// The id of a stored document: 4 bytes of seconds, 5 bytes for the run of the game, 3 bytes that count. All
// zeros mean none.
struct ObjectId {
  std::array<uint8_t, 12> Bytes{};

  bool IsSet() const { return *this != ObjectId{}; }
  auto operator<=>(const ObjectId&) const = default;

  // Greater than all that this process has made before, also when the clock was set back.
  static ObjectId Make(DateTime utc);
};

// 24 hexadecimal digits, which sort like the ids.
std::string ToText(const ObjectId& id);
std::optional<ObjectId> ParseObjectId(std::string_view text);

}  // namespace Engine

#pragma once

#include "Tests/Common/SmallContent.h"

namespace Varnholt::Common {

// The design data of an object that stands on the hex.
template <class Config>
Config On(HexCoords hex, std::string id = "1") {
  Config config;
  config.Coords = hex;
  if constexpr (requires { config.FullIdTag; }) config.FullIdTag.Id = std::move(id);
  return config;
}

// SmallContent with one object of each kind on the open hex 0_0. After a change, Map.CompleteTags() names
// what is new.
struct FullMap : SmallContent {
  static constexpr HexCoords Open{0, 0}, Locked{0, 1};

  FullMap();
};

}  // namespace Varnholt::Common

#pragma once

#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "Vocabulary/ColliderData.h"
#include "Vocabulary/HexCoords.h"

namespace Varnholt::Common {

using Land = std::unordered_set<HexCoords>;

// Something that stands in the way, and what an author calls it.
struct Barrier {
  std::string Name;
  ColliderData Shape;
};
// By the hex on which they stand.
using Barriers = std::unordered_map<HexCoords, std::vector<Barrier>>;

// Where the hero cannot get from one part of the land to another one, because a road of this width has no
// room: for each such place, the names of all that stands there.
std::vector<std::set<std::string_view>> FindGaps(const Land& land, const Barriers& barriers, float width);

}  // namespace Varnholt::Common

#pragma once

#include <string>
#include <string_view>

namespace Varnholt::Common {

// What design data may state of a thing such as "Monster", "MapProperties" or "ItemType", and what the
// prefabs' component "Lathe" understands: a line for each field with what it holds, then the members of its
// enums. Taken from the descriptions by which the files are read. Empty when there is no such thing.
std::string ListFields(std::string_view name);

// The names that ListFields knows and that are nearest to a wrong one, a line each.
std::string ListNearestNames(std::string_view wrong);

}  // namespace Varnholt::Common

#pragma once

#include <vector>

#include "Engine/Storage/DocumentStore.h"

namespace Varnholt::Server {

// A record that the save already has, and what is about to take its place.
struct RecordChange {
  Engine::StoredDocument Before, Now;
};

// Whether the player would miss what these changes, all of one moment, tell of: he has opened something, paid
// or spent something, won a raid, or got what does not come by itself. What deposits, saws and traders give
// does, and what he buys with money comes along with any of his saves.
bool IsWorthKeeping(const std::vector<RecordChange>& changes);

// How many resources the hero has gathered in these changes. Those that do not come by themselves count, too.
int CountGathered(const std::vector<RecordChange>& changes);
// So many of them he would miss: they take some minutes.
constexpr int MuchGathered = 200;

}  // namespace Varnholt::Server

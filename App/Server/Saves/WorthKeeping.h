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

// How many resources the hero has got in these changes, but for what he has bought or a saw has made.
int CountGathered(const std::vector<RecordChange>& changes);
// So much play the player would miss though he has done nothing else: the sum of the stretches of play and of
// the resources in them, as SaveHistory counts both. The resources alone take some minutes.
constexpr int MuchPlay = 200;

}  // namespace Varnholt::Server

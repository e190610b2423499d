#pragma once

#include <set>
#include <string>

#include "Engine/Storage/DocumentFiles.h"

namespace Engine {
class Clock;
class DocumentStore;
}  // namespace Engine
namespace Varnholt::Common {
struct PlayerSerializable;
}

namespace Varnholt::Server {

// Makes what is left of a damaged save playable, and notes in it what the player has to know. The save has a
// player's record, but one of a `doubtful` collection may say something wrong. `player` is what a new one
// would say: without an account, the settings tell whose save it is.
void MendDamagedSave(Engine::DocumentStore& save, Engine::DocumentFileState state,
                     const std::set<std::string>& doubtful, const Common::PlayerSerializable& player,
                     const Engine::Clock& clock);

// Whether a copy has all records of a save just as they are. Those that only tell when and where it was
// played do not count, so damage to them does not matter.
bool HasAllRecords(Engine::DocumentStore& copy, Engine::DocumentStore& save);

}  // namespace Varnholt::Server

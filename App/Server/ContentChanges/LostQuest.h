#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {
struct GameConfig;
}

namespace Varnholt::Server {

class StorageManager;

// The description keys of the quests that lie behind a hero whose quest was lost to damage, as far as all
// that he has opened tells. Empty at the beginning of a journey.
std::vector<std::string> FindQuestsBehind(StorageManager& storage, const Common::GameConfig& config);

}  // namespace Varnholt::Server

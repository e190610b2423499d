#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Scenarios/SceneResult.h"

namespace Varnholt::Common {
struct FullIdTag;
struct GameConfig;
struct GameSerializable;
struct IQuestPhaseConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

class StorageManager;

// What lies behind the hero, as the design data have it today.
struct Past {
  // All that the hero's quests have done or waited for, in their order.
  std::vector<const Common::IQuestPhaseConfig*> Phases;
  // What these quests have given him.
  std::vector<Common::ItemAmountSerializable> Gifts;
  // What scenes have left behind: first those of objects that he has opened or used, then those of quests.
  std::vector<Common::SceneResult> Results;
  // What objects' scenes leave behind that he has seen, or may have seen. No save tells when.
  std::vector<Common::SceneResult> UndatedResults;
};

// To be called after SettleQuest.
Past FindPast(StorageManager& storage, const Common::GameSerializable& save,
              const Common::GameConfig& config);

// Whether the save has the land, the way or the thing open, on whatever map.
bool HasOpened(StorageManager& storage, const Common::GameConfig& config, const Common::FullIdTag& lockable);

}  // namespace Varnholt::Server

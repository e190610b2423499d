#include "App/Server/ContentChanges/LostQuest.h"

#include <algorithm>
#include <optional>

#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

template <class Record, class Id>
bool IsUnlocked(StorageManager& storage, const std::string& map, const char* key, const Id& id) {
  const std::optional<Record> saved = storage.Find<Record>({{"MapId", map}, {key, id}});
  return saved && saved->IsUnlocked;
}

bool IsOpen(StorageManager& storage, const GameConfig& config, const FullIdTag& lockable) {
  const auto& [map, type, id] = lockable;
  if (type == ObjectType::Teleport) return IsUnlocked<TeleportSerializable>(storage, map, "Id", id);
  if (type != ObjectType::Hex) return IsUnlocked<LockableObjectSerializable>(storage, map, "Id", id);
  const HexConfig* const hex = FindFirst(config.GetMapConfig(map).HexField, &HexConfig::FullIdTag, lockable);
  return hex && IsUnlocked<HexSerializable>(storage, map, "HexId", hex->Coords.ToId());
}

// What the quest asks to open.
std::vector<FullIdTag> FindLockables(const QuestConfig& quest) {
  std::vector<const IQuestPhaseConfig*> phases;
  AddPhases(phases, quest.Phases, quest.Phases.size());
  std::vector<FullIdTag> lockables;
  for (const IQuestPhaseConfig* const phase : phases) {
    if (const auto* const land = dynamic_cast<const UnlockHexWithAnimationQuestPhaseConfig*>(phase))
      lockables.push_back(land->LockableId);
    if (const auto* const object = dynamic_cast<const UnlockLockableQuestPhaseConfig*>(phase))
      lockables.push_back(object->LockableId);
  }
  return lockables;
}

}  // namespace

std::vector<std::string> FindQuestsBehind(StorageManager& storage, const GameConfig& config) {
  std::vector<std::string> behind;
  // Quests that open nothing are behind him if the next one that does is.
  std::vector<std::string> untold;
  QuestLocator place{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetNextQuest(place)) {
    untold.push_back(quest->DescriptionKey);
    const std::vector<FullIdTag> lockables = FindLockables(*quest);
    if (lockables.empty()) continue;
    const auto isOpen = [&](const FullIdTag& lockable) { return IsOpen(storage, config, lockable); };
    if (std::ranges::all_of(lockables, isOpen)) behind.insert(behind.end(), untold.begin(), untold.end());
    untold.clear();
  }
  return behind;
}

}  // namespace Varnholt::Server

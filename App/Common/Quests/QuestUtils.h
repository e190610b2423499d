#pragma once

#include <string>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/QuestLocator.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

struct GameSerializable;
struct QuestConfigBase;
struct QuestGroupConfig;
struct QuestLocatorSerializable;
struct QuestSerializable;
struct QuestTreeConfig;

// Makes the entity of a quest, and those of its sub-quests that have begun. Without a record, the quest
// begins now. C_ActiveQuestPhase tells which phase it is in; the server still has to give that its handler.
Engine::Entity CreateQuestEntity(Engine::World& world, std::string name, const QuestConfigBase& config,
                                 const QuestLocator& locator, const GameSerializable& save,
                                 const QuestSerializable* saved);

// The place of the quest with this key. Without one, the names lead the way: what is gone leads to the first
// of its kind, and past the end of a block to its last quest. The locator is invalid when the tree is empty.
QuestLocator ResolveQuestLocator(const QuestTreeConfig& tree, const QuestLocatorSerializable& names);

// The place of the one quest with C_ActiveQuestTag.
QuestLocator GetActiveQuestLocator(Engine::World& world);

// Quests of a second journey count on from the last number of the first, and so on.
int GetQuestIdForAnalytics(int restartAmount, int questId);

struct QuestGroupProgress {
  int QuestAmount = 0;
  int CompletedAmount = 0;
};
// The locator must lie in the group.
QuestGroupProgress CalculateActiveQuestGroup(const QuestGroupConfig& group, const QuestLocator& locator);

}  // namespace Varnholt::Common

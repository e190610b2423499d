#pragma once

#include <optional>
#include <string>
#include <vector>

#include "App/Common/Components/Quests.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
class IStorageManager;
struct FullIdTag;
struct IQuestPhaseConfig;
struct QuestConfig;
struct QuestTreeConfig;
}  // namespace Varnholt::Common

// How quests go on: the active one, and those that run side by side in one of its phases. The client hears of
// every step, and it is saved.
namespace Varnholt::Server {

// Begins the phase that C_ActiveQuestPhase names. A phase from the save has begun before.
void StartQuestPhase(Engine::World& world, Engine::Entity quest, bool isFromSave);

// Gives the phase its turn. Once it is finished, the next one begins; after the last one the quest is
// completed.
void ProcessQuest(Engine::World& world, Engine::Entity quest);

// The first phases of a quest, with all that they consist of.
void AddPhases(std::vector<const Common::IQuestPhaseConfig*>& list,
               const std::vector<std::shared_ptr<Common::IQuestPhaseConfig>>& phases, size_t count);

// All quests of the line before this one, and this one when it is done, too.
std::vector<const Common::QuestConfig*> FindDoneQuests(const Common::QuestTreeConfig& tree,
                                                       const Common::QuestLocator& active, bool isActiveDone);

// The description keys of all quests that lie behind the hero: those of the line up to the active one, and of
// `before` also those that stand further on today, or nowhere.
std::vector<std::string> ListDoneQuests(const Common::QuestTreeConfig& tree,
                                        const Common::QuestLocator& active, bool isActiveDone,
                                        const std::vector<std::string>& before);

// Those of `before` to which the hero still has to come back (see QuestSerializable). Once he has finished
// the story, these are only quests that he has not done.
std::vector<std::string> ListInterruptedQuests(const Common::QuestTreeConfig& tree,
                                               const Common::QuestLocator& active, bool isActiveDone,
                                               const std::vector<std::string>& done,
                                               std::vector<std::string> before);

// The quest that follows this one, and none at the end of the story.
//
// A new planet may have led the hero back. What he has done behind it is not asked for again, except for the
// last quest: it belongs to the end of the story, wherever that is now.
std::optional<Common::QuestLocator> FindNextQuest(const Common::QuestTreeConfig& tree,
                                                  const Common::QuestLocator& quest,
                                                  const std::vector<std::string>& done);

// What the quest and its sub-quests have done or waited for up to now.
std::vector<const Common::IQuestPhaseConfig*> FindPassedPhases(Engine::World& world, Engine::Entity quest);

// Lets no arrow of the active quest mark this land any more.
void HidePointersTo(Engine::World& world, const Common::FullIdTag& land);

// Whether nothing is left of a deposit that never grows back, on whatever map.
bool IsUsedUp(Common::IStorageManager& storage, const Common::FullIdTag& deposit);

void SetQuestState(Engine::World& world, Engine::Entity quest, Common::QuestState state);

}  // namespace Varnholt::Server

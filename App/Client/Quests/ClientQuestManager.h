#pragma once

#include <set>
#include <string>
#include <vector>

#include "App/Common/Components/Quests.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct FullIdTag;
struct HexCoords;
struct QuestConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// The player's quest, as the server tells it. Points at where it leads, and lets the player hear and feel how
// it goes on.
class ClientQuestManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // While rewards fly to the hero, the server's news about quests wait.
  bool IsGettingRewardAnimationPlaying = false;

  void SetWorld(Engine::World& world);
  void Reset() override;

  void SetActiveQuest(const Common::QuestLocator& locator);
  // SetQuestState and SetQuestProgress ignore late news of another quest. The duration is how long a
  // completed quest took, in seconds.
  void SetQuestState(const Common::QuestLocator& locator, Common::QuestState state, float duration);
  void SetQuestProgress(const Common::QuestLocator& locator, int progress);
  void DoContentEnd();

  std::vector<Common::FullIdTag> GetPointersForCurrentQuest() const;
  // The camera visits the pointer nearest to the hero, unless it is visiting something already.
  void LookAtPointer();
  // Hides all pointers with this id on its map. Those to land that has risen still tell the way from other
  // maps, once the quest leads nowhere else.
  void HidePointers(const Common::FullIdTag& target, bool hasLandRisen = false);
  // Hides the pointer to a hex that is about to rise, because the land would run into the arrow. A pointer to
  // a tree on the hex stays.
  void HidePointersTo(const Common::HexCoords& hex);

  // The quest's place in the line. -1 between two maps.
  int GetCurrentQuestGlobalIndex() const;

 private:
  bool IsActive(const Common::QuestLocator& locator) const;
  const Common::QuestConfig& ActiveQuest() const;
  void Report(const Common::QuestLocator& locator, Common::QuestState state, float duration) const;
  void ShowPointers();
  void DespawnActivePointers();
  void Despawn(Engine::Entity pointer) const;

  Engine::Ref<Engine::World> _world;
  // Null in a game without quests.
  Engine::Entity _activeQuest;
  std::vector<Engine::Entity> _activePointers;
  // What the quest points at, but no longer leads to, by its map and id.
  std::set<std::pair<std::string, std::string>> _hiddenPointers;
  // The same for marks on land that has risen.
  std::set<std::pair<std::string, std::string>> _risenPointers;
  Engine::Subscription _contentEndClosed;
};

}  // namespace Varnholt::Client

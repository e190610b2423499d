#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Common/Components/Quests.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct FullIdTag;
struct HexCoords;
struct MapConfig;
struct PlanetConfig;
struct QuestConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// The places of a map to which a quest leads. When all that it asks for lies elsewhere, that is the way out:
// to the other planet, to the other map, or just on. The map's planet may be null.
std::vector<Common::FullIdTag> FindQuestPointers(const std::vector<Common::FullIdTag>& pointers,
                                                 const Common::MapConfig& map,
                                                 const Common::PlanetConfig* planet);

// The player's quest, as the server tells it. Points at where it leads, and lets the player hear and feel how
// it goes on.
class ClientQuestManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // What the server tells about quests waits while it is on.
  bool IsGettingRewardAnimationPlaying = false;

  void SetWorld(Engine::World& world);
  void Reset() override;

  void SetActiveQuest(const Common::QuestLocator& locator);
  // These ignore what comes late for another quest. The duration is that of a completed one, in seconds.
  void SetQuestState(const Common::QuestLocator& locator, Common::QuestState state, float duration);
  void SetQuestProgress(const Common::QuestLocator& locator, int progress);
  void DoContentEnd();

  std::vector<Common::FullIdTag> GetPointersForCurrentQuest() const;
  // The camera visits the one that is nearest to the hero, unless it is visiting something already.
  void LookAtPointer();
  // All that point at an object of this id.
  void HidePointers(const std::string& targetId);
  // Land that comes up would run into the arrow that led there. One to a tree on it stays.
  void HidePointersTo(const Common::HexCoords& hex);

  // Its place in the line. -1 between two maps.
  int GetCurrentQuestGlobalIndex() const;

 private:
  bool IsActive(const Common::QuestLocator& locator) const;
  const Common::QuestConfig& ActiveQuest() const;
  void Report(const Common::QuestLocator& locator, Common::QuestState state, float duration) const;
  void ShowPointers();
  void DespawnPointers(const std::function<bool(Engine::Entity pointer)>& isMeant);
  void DespawnActivePointers();
  void Despawn(Engine::Entity pointer) const;

  Engine::Ref<Engine::World> _world;
  // Null in a game without quests.
  Engine::Entity _activeQuest;
  std::vector<Engine::Entity> _activePointers;
  Engine::Subscription _contentEndClosed;
};

}  // namespace Varnholt::Client

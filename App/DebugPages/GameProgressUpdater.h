#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "Engine/Core/Ref.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/QuestLocator.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct QuestTreeConfig;
}

namespace Varnholt {

struct LocationProgressConfig {
  static const Engine::Record& Description();

  std::string MapId;
  Common::HexCoords HexCoords;
};
// How far a game is to be: the hexes that are open, the quests that are done and the tools at hand.
struct ProgressUpdateConfig {
  static constexpr std::string_view AssetKind = "ProgressUpdate";
  static const Engine::Record& Description();

  std::vector<LocationProgressConfig> Locations;
  // The DescriptionKey of the last quest that is done; empty for none.
  std::string LastCollectedQuest;
  int SwordLevel = 0, AxeLevel = 0, PickaxeLevel = 0;
};

// Plays on without the player, until the game is as far as somebody wants to see it. It does what quests ask
// for instead of waiting for it, and travels where they lead.
class GameProgressUpdater {
 public:
  void UpdateProgress(const ProgressUpdateConfig& config);
  void CompleteQuests(const Common::QuestLocator& last, bool collectsLast);

  void RunFrame();
  bool IsRunning() const { return _run.has_value(); }

 private:
  struct Run {
    std::vector<LocationProgressConfig> Locations;
    std::optional<Common::QuestLocator> LastQuest;
    bool CollectsLast = true;
    // What was done already and only needs its time: the map, and the numbers of the quest, of one beside
    // others within it, and of its phase.
    std::set<std::tuple<std::string, int, int, int>> Done;
    double LastStep = 0;
    // Where quests are heard that ask for a journey.
    Engine::Ref<Engine::World> Map;
    Engine::Subscription Journeys;
  };

  void Begin(Run run);
  void End();
  // Each of these returns whether nothing is left to do.
  bool OpenHex(Engine::World& server);
  bool CompleteQuest(Engine::World& server);
  bool Travel();

  void FollowQuests(Engine::World& server);
  void ForcePhase(Engine::World& server, Engine::Entity quest);
  bool IsFirstTime(Engine::World& server, const Common::QuestLocator& quest, int phase);

  std::optional<Run> _run;
};

// The quest with this number in the main line, or the first one.
Common::QuestLocator FindQuest(const Common::QuestTreeConfig& tree, int globalIdx);

}  // namespace Varnholt

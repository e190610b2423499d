#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "Configs/Checks/MapScenes.h"
#include "Configs/Checks/Reach.h"

namespace Varnholt::Common {

// One who does all that he can before he goes on with the story: he opens whatever he can pay for, comes to
// everything that stands there, and sees the scenes that begin with it. He has a companion who opens only
// what quests ask for, and to whom the same happens.
class Explorer {
 public:
  Explorer(const GameConfig& config, const TileRegistry& tiles);

  // What quests do and give, to both of them.
  void Arrive(const std::string& mapId);
  void Open(const FullIdTag& lockable);
  void Carry(const glm::vec3& place);
  void Rise(int level);
  void Take(const ItemAmounts& rewards);
  void Note(const SceneResult& result);
  void Play(const ScenarioConfig& scene);

  // Does all that has become possible. Calls `see` before each scene that he has not seen yet.
  void Explore(const std::function<void(const MapScene&)>& see);
  // What he has heard so far belongs to the past.
  void BeginQuest();

  const Reach& Reached() const { return _reach; }
  // By his companion.
  const Reach& ReachedByQuests() const { return _byQuests; }
  // Which token keeps him from it; empty when none does.
  std::string FaultOfTokens(const LockableConfig& lockable) const;
  // Whether he has heard the dialogue from something on a map, and whether he can do so in this quest.
  bool HasHeard(const std::string& dialog) const;
  bool CanHear(const std::string& dialog) const;
  // Whether the area is shown in which he uses the object.
  bool IsAreaShown(const FullIdTag& object, bool isShownAtFirst) const;
  // Whether he gets from this map to another one with what is there.
  bool CanLeave(const MapConfig& map) const;
  // Which monster of a raid he could never beat; empty when there is none.
  std::string FaultOfRaid(const MapConfig& map) const;

 private:
  struct Occasion : MapScene {
    bool IsSeen = false;
    bool IsOfPast = false;
  };

  void OpenAlone(const FullIdTag& lockable);
  void Remember(const SceneResult& result);
  bool CanSee(const MapScene& scene) const;
  bool OpenAll();

  const GameConfig& _config;
  Reach _reach;
  Reach _byQuests;
  // Tokens that nothing has given yet.
  std::set<std::string> _tokensAhead;
  std::vector<Occasion> _scenes;
  // What scenes and quests have made of the areas in which the hero uses things.
  std::map<FullIdTag, bool> _areas;
};

}  // namespace Varnholt::Common

#pragma once

#include <limits>
#include <map>
#include <set>

#include "Configs/Checks/Gifts.h"
#include "Configs/Checks/WalkableLand.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Common {

struct GameConfig;
struct SceneResult;

// What is within the player's reach by now: maps, the land that he gets to, and what can be gathered, made
// and fought on it. Raids do not count, because quests rest there.
class Reach {
 public:
  static constexpr int Endless = std::numeric_limits<int>::max();

  Reach(const GameConfig& config, const TileRegistry& tiles);

  // Both bring everything along that the new land leads to.
  void Arrive(const std::string& mapId);
  void Open(const FullIdTag& lockable);
  bool HasOpened(const FullIdTag& lockable) const { return _open.contains(lockable); }
  // Puts him there, on whatever map he is.
  void Carry(const glm::vec3& place);
  void Rise(int level);
  void Take(const ItemAmounts& rewards);
  // What the other one has.
  void TakeFrom(const Reach& other);
  void Note(const SceneResult& result);
  void Play(const ScenarioConfig& scene);
  // As if he had never been elsewhere, but with the tools and the level that he has.
  void StayOn(const MapConfig& map);

  std::vector<const MapConfig*> Maps() const;
  bool LeadsTo(const MapConfig& map) const { return _maps.contains(map.Id); }
  // Null when there is none.
  const MapConfig* FindMap(const std::string& id) const;
  bool IsOpen(const LockableConfig& lockable) const;
  bool IsOpen(const MapConfig& map, HexCoords coords) const;
  // Whether there is open land to walk on, on whatever map.
  bool HasLand(const glm::vec3& place) const;
  // Also to ground beside which the hero stands, because he cannot walk on it.
  bool HasWayTo(const MapConfig& map, HexCoords coords) const;
  // Whether he can stand so near to the place.
  bool HasWayTo(const MapConfig& map, const glm::vec3& place, float distance) const;
  bool CanTouch(const MapConfig& map, const ColliderData& area) const;

  // Why there is no way; empty when there is one.
  std::string FaultOfWay(const MapConfig& map) const;
  std::string FaultOfWay(const MapConfig& map, HexCoords coords) const;
  // Why the hero cannot come before it, and why he could not pay there. Empty when he can.
  std::string FaultOfLand(const MapConfig& map, const LockableConfig& lockable) const;
  std::string FaultOfPrice(const LockableConfig& lockable) const;
  // Why the item cannot be had; empty when it can.
  std::string FaultOf(ItemType item) const;
  // Whether he gets no more of it while a quest goes on.
  bool ComesOnlyWithQuests(ItemType item) const { return _gifts.ComeOnlyWithQuests(item); }
  std::string FaultOfDeposits(ItemType item) const;
  bool CanWork(const ResourceDepositTypeConfig& deposit) const;
  // The best tier of the tool that workbenches make.
  int TierOf(ToolType tool) const;
  // Those that can be beaten now. Endless when one of them comes back.
  int CountMonsters(MonsterType type) const;
  // Why there is none.
  std::string FaultOfMonsters(MonsterType type) const;
  // Why the hero cannot beat it; empty when he can.
  std::string FaultOf(const MapConfig& map, const MonsterConfig& monster) const;

 private:
  void Look();
  void LookAt(const MapConfig& map);
  void FindLand(const MapConfig& map);
  // Whether nothing else leads there but gates of the same map.
  bool IsBehindGates(const MapConfig& map, const FullIdTag& spawnPoint) const;
  bool CanStandOn(const MapConfig& map, HexCoords coords) const;
  bool CanPay(const ContractConfig& contract) const;
  std::string FaultOf(const MapConfig& map, const ItemAmountSerializable& condition) const;
  bool CanBreakShield(const MapConfig& map, const MonsterConfig& monster) const;

  const GameConfig& _config;
  const TileRegistry& _tiles;
  std::set<std::string> _maps;
  // By the id of the map.
  std::map<std::string, std::unordered_set<HexCoords>> _land;
  std::vector<glm::vec3> _carried;
  std::set<FullIdTag> _open;
  std::set<FullIdTag> _awake;
  std::map<FullIdTag, bool> _peaceful;
  std::set<ItemType> _gathered;
  std::set<ItemType> _made;
  Gifts _gifts;
  std::map<ToolType, int> _tiers;
  int _level = 1;
};

}  // namespace Varnholt::Common

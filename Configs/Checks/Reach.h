#pragma once

#include <limits>
#include <map>
#include <set>

#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Common {

struct GameConfig;

// What is within the player's reach by now: maps, open land, and what can be gathered, made and fought on it.
// Raids do not count, because quests rest there.
class Reach {
 public:
  static constexpr int Endless = std::numeric_limits<int>::max();

  explicit Reach(const GameConfig& config);

  // With all that its open land leads to.
  void Arrive(const std::string& mapId);
  void Open(const FullIdTag& lockable);

  std::vector<const MapConfig*> Maps() const;
  bool LeadsTo(const MapConfig& map) const { return _maps.contains(map.Id); }
  // Null when there is none.
  const MapConfig* FindMap(const std::string& id) const;
  bool IsOpen(const LockableConfig& lockable) const;
  bool IsOpen(const MapConfig& map, HexCoords coords) const;

  // Empty when it can be had, or else the reason.
  std::string FaultOf(ItemType item) const;
  std::string FaultOfDeposits(ItemType item) const;
  bool CanWork(const ResourceDepositTypeConfig& deposit) const;
  // The best that workbenches make.
  int TierOf(ToolType tool) const;
  // Endless when one of them comes back.
  int CountMonsters(MonsterType type) const;

 private:
  void Look();
  void LookAt(const MapConfig& map);
  bool CanPay(const ContractConfig& contract) const;

  const GameConfig& _config;
  std::set<std::string> _maps;
  std::set<FullIdTag> _open;
  std::set<ItemType> _gathered;
  std::set<ItemType> _made;
  // What no deposit and no converter gives, but somebody else.
  std::set<ItemType> _gifts;
  std::map<ToolType, int> _tiers;
};

}  // namespace Varnholt::Common

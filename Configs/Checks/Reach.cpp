#include "Configs/Checks/Reach.h"

#include <algorithm>

#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Lookup.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/HexGrid.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {

Reach::Reach(const GameConfig& config, const TileRegistry& tiles)
    : _config(config), _tiles(tiles), _gifts(config) {}

void Reach::Arrive(const std::string& mapId) {
  if (_maps.insert(mapId).second) Look();
}

void Reach::Open(const FullIdTag& lockable) {
  if (_open.insert(lockable).second) Look();
}

void Reach::Carry(const glm::vec3& place) {
  _carried.push_back(place);
  Look();
}

void Reach::Rise(int level) {
  if (std::exchange(_level, level) != level) Look();
}

void Reach::Take(const ItemAmounts& rewards) {
  if (_gifts.Take(rewards)) Look();
}

void Reach::TakeFrom(const Reach& other) {
  if (_gifts.TakeFrom(other._gifts)) Look();
}

void Reach::Note(const SceneResult& result) {
  if (result.Trace == Trace::MonsterAwake) _awake.insert(result.Object);
  if (result.Trace == Trace::MonsterPeaceful) _peaceful[result.Object] = result.IsOn;
  // A gate that is gone is as good as open.
  if (result.Trace == Trace::TurnedOn && !result.IsOn) Open(result.Object);
}

void Reach::Play(const ScenarioConfig& scene) {
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    Note(phase->Result());
    if (const auto* const place = dynamic_cast<const SetHeroPoint_ScenarioPhaseConfig*>(phase.get()))
      Carry(place->Position);
  }
}

void Reach::StayOn(const MapConfig& map) {
  _maps.clear();
  _land.clear();
  _gathered.clear();
  _made.clear();
  std::erase_if(_open, [&](const FullIdTag& lockable) { return lockable.MapId == map.Id; });
  Arrive(map.Id);
}

std::vector<const MapConfig*> Reach::Maps() const {
  std::vector<const MapConfig*> maps;
  for (const std::shared_ptr<MapConfig>& map : _config.MapConfigs) {
    if (LeadsTo(*map)) maps.push_back(map.get());
  }
  return maps;
}

const MapConfig* Reach::FindMap(const std::string& id) const {
  const auto idOf = [](const std::shared_ptr<MapConfig>& map) { return map->Id; };
  const std::shared_ptr<MapConfig>* const map = FindFirst(_config.MapConfigs, idOf, id);
  return map ? map->get() : nullptr;
}

bool Reach::IsOpen(const LockableConfig& lockable) const {
  return !lockable.IsLocked() || _open.contains(lockable.FullIdTag);
}

bool Reach::IsOpen(const MapConfig& map, HexCoords coords) const {
  const HexConfig* const hex = map.GetHexConfig(coords);
  return hex && LeadsTo(map) && IsOpen(*hex);
}

bool Reach::HasLand(const glm::vec3& place) const {
  return std::ranges::any_of(Maps(), [&](const MapConfig* map) {
    const HexConfig* const hex = map->GetHexConfig(HexCoords::FromPoint(place));
    return hex && IsOpen(*hex) && _tiles.GetTileConfig(hex->BiomeId, hex->TileId).IsWalkable;
  });
}

bool Reach::CanStandOn(const MapConfig& map, HexCoords coords) const {
  const std::unordered_set<HexCoords>* const land = FindIn(_land, map.Id);
  return land && land->contains(coords);
}

bool Reach::HasWayTo(const MapConfig& map, HexCoords coords) const {
  if (CanStandOn(map, coords)) return true;
  const HexConfig* const hex = map.GetHexConfig(coords);
  return hex && IsOpen(*hex) && !_tiles.GetTileConfig(hex->BiomeId, hex->TileId).IsWalkable &&
         std::ranges::any_of(coords.GetNeighbours(), [&](HexCoords next) { return CanStandOn(map, next); });
}

bool Reach::HasWayTo(const MapConfig& map, const glm::vec3& place, float distance) const {
  if (CanStandOn(map, HexCoords::FromPoint(place))) return true;
  constexpr int Steps = 24;
  const glm::vec3 way(0, 0, std::max(distance - _config.HeroConfig.ColliderData.Radius, 0.0f));
  for (int i = 0; i < Steps; ++i) {
    if (CanStandOn(map, HexCoords::FromPoint(place + RotationY(360.0f * i / Steps) * way))) return true;
  }
  return false;
}

bool Reach::CanTouch(const MapConfig& map, const ColliderData& area) const {
  return HasWayTo(map, area.Transform.Position, area.WidthOrRadius + _config.HeroConfig.ColliderData.Radius);
}

std::string Reach::FaultOfWay(const MapConfig& map) const {
  if (LeadsTo(map)) return {};
  for (const MapConfig* const from : Maps()) {
    for (const TeleportConfig& gate : from->Teleports) {
      if (gate.TargetSpawnPoint.MapId == map.Id && !IsOpen(gate))
        return fmt::format("no way leads to {} yet: let a quest before it open {}", map.Id,
                           gate.FullIdTag.ToString());
    }
  }
  return fmt::format("no way leads to {} yet", map.Id);
}

std::string Reach::FaultOfWay(const MapConfig& map, HexCoords coords) const {
  if (const std::string fault = FaultOfWay(map); !fault.empty()) return fault;
  if (!IsOpen(map, coords)) return fmt::format("hex {} has to be open before", coords.ToText());
  return HasWayTo(map, coords) ? "" : fmt::format("no way leads to hex {} yet", coords.ToText());
}

std::string Reach::FaultOf(const MapConfig& map, const ItemAmountSerializable& condition) const {
  const auto isClosed = [&](const auto& objects) {
    return std::ranges::any_of(objects, [&](const auto& object) {
      return object.FullIdTag.Id == std::to_string(condition.Amount) && !IsOpen(object);
    });
  };
  const std::optional<HexCoords> hex = HexCoords::Parse(condition.Data);
  if (condition.ItemType == ItemType::HexUnlocked && hex && !IsOpen(map, *hex))
    return fmt::format("hex {} has to be open before", hex->ToText());
  if (condition.ItemType == ItemType::LockableObjectUnlocked && isClosed(map.LockableObjects))
    return fmt::format("lockable object {} has to be open before", condition.Amount);
  if (condition.ItemType == ItemType::Teleport && isClosed(map.Teleports))
    return fmt::format("teleport {} has to be open before", condition.Amount);
  return {};
}

std::string Reach::FaultOfLand(const MapConfig& map, const LockableConfig& lockable) const {
  const bool isHex = lockable.FullIdTag.ObjectType == ObjectType::Hex;
  const std::optional<HexCoords> ground = isHex ? lockable.UnlockerPlatformParentHex : lockable.Coords;
  // A gate may belong to the land behind it.
  const bool isBeside =
      !isHex && IsOpen(map, lockable.Coords) && HasWayTo(map, lockable.Position(), HexGrid::InnerRadius);
  std::string fault = ground && !isBeside ? FaultOfWay(map, *ground) : "";
  for (const ItemAmounts* const list : lockable.AllRequirements()) {
    for (const ItemAmountSerializable& condition : *list) {
      if (fault.empty()) fault = FaultOf(map, condition);
    }
  }
  return fault;
}

std::string Reach::FaultOfPrice(const LockableConfig& lockable) const {
  std::string fault;
  for (const ItemAmounts* const list : lockable.AllRequirements()) {
    for (const ItemAmountSerializable& item : *list) {
      if (!fault.empty()) return fault;
      if (item.ItemType == ItemType::HeroLevel && item.Amount > _level)
        fault = fmt::format("it asks for level {}, and quests have given {}", item.Amount, _level);
      if (StaticCaches::IsItem(StaticCaches::ResourceItems, item.ItemType)) fault = FaultOf(item.ItemType);
    }
  }
  return fault;
}

std::string Reach::FaultOf(ItemType item) const {
  return _made.contains(item) || _gifts.Have(item) ? "" : FaultOfDeposits(item);
}

std::string Reach::FaultOfDeposits(ItemType item) const {
  if (_gathered.contains(item)) return {};
  for (const MapConfig* const map : Maps()) {
    for (const ResourceDepositConfig& deposit : map->ResourceDeposits) {
      const ResourceDepositTypeConfig& type = _config.GameObjectConfigs.GetResourceDepositType(deposit.Type);
      if (type.ResourceType == item && HasWayTo(*map, deposit.Coords))
        return fmt::format("{} asks for MinToolLevel {}, and workbenches have given {}",
                           Engine::EnumName(type.Type), type.MinToolLevel, TierOf(type.ToolType));
    }
  }
  return fmt::format("nothing gives {} yet", Engine::EnumName(item));
}

bool Reach::CanWork(const ResourceDepositTypeConfig& deposit) const {
  return TierOf(deposit.ToolType) >= deposit.MinToolLevel;
}

int Reach::TierOf(ToolType tool) const {
  const int* const tier = FindIn(_tiers, tool);
  return tier ? *tier : 0;
}

// One thing leads to another: wood to an axe, and that to better wood.
void Reach::Look() {
  const auto size = [&] {
    size_t tiers = 0;
    for (const auto& [tool, tier] : _tiers) tiers += static_cast<size_t>(tier);
    return tiers + _maps.size() + _gathered.size() + _made.size() + _gifts.CountTaken();
  };
  for (size_t before = 0; before != size();) {
    before = size();
    for (const MapConfig* const map : Maps()) LookAt(*map);
  }
}

bool Reach::IsBehindGates(const MapConfig& map, const FullIdTag& spawnPoint) const {
  const auto leadsThere = [&](const TeleportConfig& gate) { return gate.TargetSpawnPoint == spawnPoint; };
  return map.GetHeroSpawnPoint(spawnPoint) && spawnPoint != map.MapProperties.SpawnPoint &&
         std::ranges::none_of(_config.MapConfigs, [&](const std::shared_ptr<MapConfig>& other) {
           return other->Id != map.Id && std::ranges::any_of(other->Teleports, leadsThere);
         });
}

// Whoever can pay for a gate to another part of the map also gets there.
void Reach::FindLand(const MapConfig& map) {
  std::vector<glm::vec3> arrivals = FindArrivals(map);
  std::vector<const TeleportConfig*> gates;
  for (const TeleportConfig& gate : map.Teleports) {
    if (!IsBehindGates(map, gate.TargetSpawnPoint)) continue;
    gates.push_back(&gate);
    std::erase(arrivals, map.GetHeroSpawnPoint(gate.TargetSpawnPoint)->Position());
  }
  arrivals.insert(arrivals.end(), _carried.begin(), _carried.end());
  const auto walk = [&] {
    _land[map.Id] = FindWalkableLand(map, _tiles, arrivals,
                                     [&](const LockableConfig& lockable) { return IsOpen(lockable); });
  };
  const auto canPass = [&](const TeleportConfig* gate) {
    return FaultOfLand(map, *gate).empty() && (IsOpen(*gate) || FaultOfPrice(*gate).empty());
  };
  walk();
  for (auto next = std::ranges::find_if(gates, canPass); next != gates.end();
       next = std::ranges::find_if(gates, canPass)) {
    arrivals.push_back(map.GetHeroSpawnPoint((*next)->TargetSpawnPoint)->Position());
    gates.erase(next);
    walk();
  }
}

void Reach::LookAt(const MapConfig& map) {
  const GameObjectConfigs& types = _config.GameObjectConfigs;
  FindLand(map);
  for (const TeleportConfig& teleport : map.Teleports) {
    if (HasWayTo(map, teleport.Coords) && IsOpen(teleport)) _maps.insert(teleport.TargetSpawnPoint.MapId);
  }
  for (const ResourceDepositConfig& deposit : map.ResourceDeposits) {
    const ResourceDepositTypeConfig& type = types.GetResourceDepositType(deposit.Type);
    if (HasWayTo(map, deposit.Coords) && CanWork(type)) _gathered.insert(type.ResourceType);
  }
  for (const ConverterConfig& converter : map.Converters) {
    const ContractConfig contract =
        converter.ContractFor(types.GetConverterTypeConfig(converter.ConverterType));
    if (HasWayTo(map, converter.Coords) && CanPay(contract)) _made.insert(contract.Reward.ItemType);
  }
  for (const ContractProviderConfig& trader : map.ContractProviders) {
    for (const ContractConfig& contract : trader.Contracts) {
      if (!HasWayTo(map, trader.Coords) || !CanPay(contract)) continue;
      _gifts.Take({contract.Reward});
      if (trader.ContractKind == ContractKind::Single) _made.insert(contract.Reward.ItemType);
    }
  }
  for (const MapChestConfig& chest : map.Chests) {
    if (HasWayTo(map, chest.Coords)) _gifts.Take({chest.Reward});
  }
  for (const WorkbenchConfig& workbench : map.Workbenches) {
    if (!HasWayTo(map, workbench.Coords)) continue;
    int& tier = _tiers[workbench.ToolType];
    for (const ContractConfig& contract : types.GetWorkbenchTypeConfig(workbench.ToolType).Contracts) {
      if (contract.Reward.Amount == tier + 1 && CanPay(contract)) ++tier;
    }
  }
}

bool Reach::CanPay(const ContractConfig& contract) const {
  return std::ranges::all_of(contract.Requirements, [&](const ItemAmountSerializable& requirement) {
    return requirement.ItemType == ItemType::HeroLevel ? requirement.Amount <= _level
                                                       : FaultOf(requirement.ItemType).empty();
  });
}

}  // namespace Varnholt::Common

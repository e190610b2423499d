#include "Main/Play/Worker.h"

#include <algorithm>
#include <deque>
#include <glm/geometric.hpp>
#include <limits>
#include <map>
#include <stdexcept>

#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/Travel.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

namespace {

// A finger that no real hand has.
constexpr int PressingFinger = 102;
constexpr float WaitingDistance = 2;
constexpr float SecondsUntilStuck = 0.4f;

bool IsOpen(Engine::World& world, Entity hex) {
  return world.Has<C_LockableLockState_Unlocked>(hex) && world.At<C_HexConfig>(hex).TileConfig->IsWalkable;
}

glm::vec2 PlaceOf(Engine::World& world, Entity entity) {
  return Ground(world.At<C_Transform>(entity).Position);
}

bool CanStrike(Engine::World& world, Entity target) {
  const auto& reached = world.At<CS_HeroAttackableEntities>(world.SingleEntity<C_HeroTag>());
  return std::any_of(reached.begin(), reached.end(),
                     [&](const CS_HeroAttackableEntities& other) { return other.E_attackable == target; });
}

// Where nothing is left, he waits beside it.
bool CanReach(Engine::World& world, Entity deposit) {
  const Entity hero = world.SingleEntity<C_HeroTag>();
  if (world.At<C_HealthPoints>(deposit).HealthPoints <= 0) {
    return glm::distance(PlaceOf(world, hero), PlaceOf(world, deposit)) < WaitingDistance;
  }
  return CanStrike(world, deposit);
}

// The nearest one that is wanted. None is an answer.
template <class IsWanted>
Entity FindMonster(Engine::World& world, IsWanted isWanted) {
  const glm::vec2 hero = PlaceOf(world, world.SingleEntity<C_HeroTag>());
  Entity nearest;
  float shortest = std::numeric_limits<float>::max();
  for (auto [monster] : world.Query<>().With<C_MonsterTag, C_IsAlive, C_LockableShowState_Shown>()) {
    const float distance = glm::distance(hero, PlaceOf(world, monster));
    if (distance >= shortest || !isWanted(monster)) continue;
    nearest = monster;
    shortest = distance;
  }
  return nearest;
}

// Whether something that is still locked stands on the side between them.
bool HasGateBetween(Engine::World& world, Entity hex, Entity neighbor) {
  constexpr float Nearby = 0.5f;
  const glm::vec2 side = (PlaceOf(world, hex) + PlaceOf(world, neighbor)) / 2.0f;
  for (auto [gate] : world.Query<>().With<C_LockableObjectTag, C_LockableLockState_Locked>()) {
    if (glm::distance(PlaceOf(world, gate), side) < Nearby) return true;
  }
  return false;
}

// How each open hex is reached from the first one: the hex before it.
std::map<Entity, Entity> FindWays(Engine::World& world, Entity start) {
  std::map<Entity, Entity> ways{{start, start}};
  std::deque<Entity> next{start};
  for (; !next.empty(); next.pop_front()) {
    for (const CS_HexNeighbors& neighbor : world.At<CS_HexNeighbors>(next.front())) {
      if (!world.IsAlive(neighbor.Neighbor) || !IsOpen(world, neighbor.Neighbor) ||
          HasGateBetween(world, next.front(), neighbor.Neighbor))
        continue;
      if (ways.emplace(neighbor.Neighbor, next.front()).second) next.push_back(neighbor.Neighbor);
    }
  }
  return ways;
}

Entity HexAt(Engine::World& world, const glm::vec2& place) {
  return world.Single<C_HexesCache>().Find(HexCoords::FromPoint({place.x, 0, place.y}).ToId());
}

// A converter that makes this, if the hero can go there.
Entity FindConverter(Engine::World& world, ItemType product) {
  const std::map<Entity, Entity> ways =
      FindWays(world, HexAt(world, PlaceOf(world, world.SingleEntity<C_HeroTag>())));
  for (auto [converter, contract] :
       world.Query<const C_CurrentContract>().With<C_ConverterTag, C_LockableShowState_Shown>()) {
    if (contract.Config->Reward.ItemType == product && ways.contains(HexAt(world, PlaceOf(world, converter))))
      return converter;
  }
  return {};
}

// How much of its product is still to come.
int CountExpected(Engine::World& world, Entity converter) {
  const ContractConfig& contract = *world.At<C_CurrentContract>(converter).Config;
  const int waiting = CountAffordableContracts(contract, *world.At<C_Inventory>(converter).Inventory);
  return (waiting + world.IsEnabled<C_ContractProcess>(converter)) * contract.Reward.Amount;
}

}  // namespace

Engine::World& Worker::World() const {
  Engine::World* const world = _game.GetWorlds().Find("ClientWorld");
  if (!world) throw std::runtime_error("There is no map to play on");
  return *world;
}

const Inventory& Worker::Owned() const {
  return GetHeroInventory(World());
}

bool Worker::GoTo(const glm::vec2& place, float distance) {
  if (glm::distance(place, _stick.HeroPlace()) < distance) return _stick.LetGo();
  WalkTo(place);
  return false;
}

bool Worker::IsSafe() {
  Engine::World& world = World();
  if (!world.IsEnabled<C_IsAlive>(world.SingleEntity<C_HeroTag>())) {
    _stick.LetGo();
    const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    if (windows.IsOpened<Client::RaidFailPopup>()) throw std::runtime_error("The hero has lost the raid");
    if (windows.IsOpened<Client::RevivePopup>()) Press("RevivePopup/Panel/Base");
    return false;
  }
  const Entity attacker = FindMonster(
      world, [&](Entity monster) { return Client::IsAfterHero(world.At<C_UnitState>(monster).State); });
  if (attacker) Strike(attacker);
  return !attacker;
}

bool Worker::Fight(MonsterType type) {
  Engine::World& world = World();
  if (_monster && !world.IsEnabled<C_IsAlive>(_monster)) return Rest();
  _monster = FindMonster(
      world, [&](Entity monster) { return world.At<C_MonsterConfig>(monster).Config->Type == type; });
  // It may have to appear yet, or to come back.
  _monster ? Strike(_monster) : void(Rest());
  return false;
}

bool Worker::FightAll() {
  const Entity monster = FindMonster(World(), [](Entity) { return true; });
  if (!monster) return Rest();
  Strike(monster);
  return false;
}

void Worker::Strike(Entity monster) {
  CanStrike(World(), monster) ? void(_stick.LetGo()) : WalkTo(PlaceOf(World(), monster));
}

bool Worker::Fetch(const std::vector<ItemAmount>& wanted) {
  std::vector<ItemType> toGather;
  bool isComplete = true;
  for (const ItemAmount& item : wanted) {
    int missing = item.Amount - Owned().GetItemAmount(item.ItemType);
    if (missing <= 0) continue;
    isComplete = false;
    const Entity converter = FindConverter(World(), item.ItemType);
    if (!converter) {
      toGather.push_back(item.ItemType);
      continue;
    }
    missing -= CountExpected(World(), converter);
    if (missing <= 0) continue;
    const ContractConfig& contract = *World().At<C_CurrentContract>(converter).Config;
    const int contracts = (missing + contract.Reward.Amount - 1) / contract.Reward.Amount;
    if (CountAffordableContracts(contract, Owned()) >= contracts) {
      Order(converter);
      return false;
    }
    for (const ItemAmountSerializable& requirement : contract.Requirements) {
      toGather.push_back(requirement.ItemType);
    }
  }
  if (isComplete) return true;
  // He waits for what is being made.
  if (toGather.empty()) {
    Rest();
  } else if (!FetchFromDeposit(toGather)) {
    FetchFromAfar(wanted, toGather.front());
  }
  return false;
}

void Worker::FetchFromAfar(const std::vector<ItemAmount>& wanted, ItemType missing) {
  const std::string source = FindSource(World(), missing);
  if (source.empty())
    throw std::runtime_error(fmt::format("Nothing within reach gives {}", Engine::EnumName(missing)));
  if (_home.empty()) _home = CurrentMap(World()).Id;
  _errand = wanted;
  TravelTo(*this, source);
}

bool Worker::IsBack() {
  if (!_errand.empty() && !Fetch(std::vector(_errand))) return false;
  _errand.clear();
  if (!_home.empty() && !TravelTo(*this, _home)) return false;
  _home.clear();
  return true;
}

void Worker::Order(Entity workshop) {
  constexpr float Distance = 0.4f;
  Engine::World& world = World();
  const auto& area = world.At<CS_InteractableColliders>(workshop).at(0).Collider;
  if (!GoTo(Ground(area.Transform.Position), Distance)) return;
  const C_WorkbenchTypeConfig* const workbench = world.Get<C_WorkbenchTypeConfig>(workshop);
  const std::string view =
      workbench ? "Workbench" + std::string(Engine::EnumName(workbench->TypeConfig->ToolType))
                : Engine::EnumName(world.At<C_ConverterTypeConfig>(workshop).TypeConfig->ConverterType);
  Press(view + "/Panel/Start");
}

bool Worker::Rest() {
  if (std::exchange(_isPressing, false)) _game.GetTouches().Release(PressingFinger, _pressedPoint);
  return _stick.LetGo();
}

void Worker::Press(const std::string& path) {
  constexpr double Pause = 1;
  const double now = _game.GetClock().SecondsSinceStart();
  if (std::exchange(_isPressing, false)) {
    _game.GetTouches().Release(PressingFinger, _pressedPoint);
  } else if (now - _pressTime > 2 * Pause) {
    // He has only just come.
    _pressTime = now - Pause / 2;
  } else if (now - _pressTime > Pause) {
    _pressTime = now;
    _isPressing = true;
    _game.GetTouches().Press(PressingFinger, _pressedPoint = _game.GetInterface().FindTapPoint(path));
  }
}

bool Worker::FetchFromDeposit(const std::vector<ItemType>& types) {
  Engine::World& world = World();
  const auto gives = [&](Entity deposit) {
    const ItemType type = world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig->ResourceType;
    return std::find(types.begin(), types.end(), type) != types.end();
  };
  const bool hasWork =
      world.IsAlive(_deposit) && world.At<C_HealthPoints>(_deposit).HealthPoints > 0 && gives(_deposit);
  if (!hasWork) _deposit = FindDeposit(types);
  if (!world.IsAlive(_deposit)) return false;
  CanReach(world, _deposit) ? void(_stick.LetGo()) : WalkTo(PlaceOf(world, _deposit));
  return true;
}

// The nearest; one that is used up, when there is no other.
Entity Worker::FindDeposit(const std::vector<ItemType>& types) {
  Engine::World& world = World();
  const glm::vec2 hero = _stick.HeroPlace();
  const std::map<Entity, Entity> ways = FindWays(world, HexAt(world, hero));
  constexpr float UsedUp = 1000;
  Entity best;
  float shortest = std::numeric_limits<float>::max();
  for (auto [deposit, health, parent, type] :
       world.Query<const C_HealthPoints, const C_ParentHex, const C_ResourceDepositTypeConfig>()
           .With<C_ResourceDepositTag>()) {
    const float distance =
        glm::distance(hero, PlaceOf(world, deposit)) + (health.HealthPoints > 0 ? 0 : UsedUp);
    // It comes with a machine that is not paid yet.
    const bool isToCome = world.Has<C_LockableShowState_Hidden>(deposit) &&
                          world.Has<C_OnDemandRestoreResourceDepositTag>(deposit);
    if (distance >= shortest || isToCome || !ways.contains(parent.Entity) ||
        std::find(types.begin(), types.end(), type.DepositTypeConfig->ResourceType) == types.end())
      continue;
    best = deposit;
    shortest = distance;
  }
  return best;
}

void Worker::WalkTo(const glm::vec2& place) {
  const double now = _game.GetClock().SecondsSinceStart();
  const glm::vec2 hero = _stick.HeroPlace();
  if (glm::distance(hero, _lastPlace) > 0.5f) {
    _lastPlace = hero;
    _lastMoveTime = now;
  } else if (now - _lastMoveTime > SecondsUntilStuck) {
    _lastMoveTime = _stepAsideUntil = now + SecondsUntilStuck;
    _aside = -_aside;
    // The stick may not have been there yet when the finger came down.
    _stick.LetGo();
    return;
  }
  const glm::vec2 way = PassGates(World(), hero, NextPlaceTo(place), place) - hero;
  _stick.SteerTo(hero + (now < _stepAsideUntil ? _aside * glm::vec2(-way.y, way.x) : way));
}

// Straight to it on the same hex, else through the middle of the side that leads there.
glm::vec2 Worker::NextPlaceTo(const glm::vec2& place) const {
  Engine::World& world = World();
  const Entity start = HexAt(world, _stick.HeroPlace());
  const std::map<Entity, Entity> ways = FindWays(world, start);
  Entity next = HexAt(world, place);
  if (next == start || !ways.contains(next)) return place;
  while (ways.at(next) != start) next = ways.at(next);
  constexpr float JustBehindTheSide = 0.6f;
  return glm::mix(PlaceOf(world, start), PlaceOf(world, next), JustBehindTheSide);
}

}  // namespace Varnholt

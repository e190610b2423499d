#include "Main/Play/Worker.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>
#include <stdexcept>

#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/Danger.h"
#include "Main/Play/ReachableLand.h"
#include "Main/Play/Sources.h"
#include "Main/Play/Travel.h"
#include "Main/Play/WayTo.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

namespace {

constexpr float WaitingDistance = 2;

bool CanStrike(Engine::World& world, Entity target) {
  const auto& reached = world.At<CS_HeroAttackableEntities>(world.SingleEntity<C_HeroTag>());
  return std::any_of(reached.begin(), reached.end(),
                     [&](const CS_HeroAttackableEntities& other) { return other.E_attackable == target; });
}

// How near the hero has to be to strike the target.
float ReachFor(Engine::World& world, Entity target) {
  constexpr float Safety = 0.2f;
  return world.At<C_GatherDistance>(world.SingleEntity<C_HeroTag>()).Value +
         world.At<CS_Collider>(target).at(0).Collider.WidthOrRadius - Safety;
}

bool IsOnPlatform(Engine::World& world) {
  return !world.Query<>().With<C_UnlockerTag, C_Interaction>().IsEmpty();
}

// Whether the hero can wait beside this deposit until it grows back. On a platform he would pay with all that
// he gets.
bool CanWorkHere(Engine::World& world, Entity deposit) {
  if (IsOnPlatform(world)) return false;
  const Entity hero = world.SingleEntity<C_HeroTag>();
  if (world.At<C_HealthPoints>(deposit).HealthPoints <= 0) {
    return glm::distance(PlaceOf(world, hero), PlaceOf(world, deposit)) < WaitingDistance;
  }
  return CanStrike(world, deposit);
}

// The first of these deposits that still stands, or null.
Entity FindStanding(Engine::World& world, const std::vector<Entity>& deposits) {
  const auto standing = std::ranges::find_if(
      deposits, [&](Entity deposit) { return world.At<C_HealthPoints>(deposit).HealthPoints > 0; });
  return standing != deposits.end() ? *standing : Entity();
}

// The nearest entity that is wanted, or null.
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

// The name of the prefab that shows it.
std::string ViewOf(Engine::World& world, Entity workshop) {
  if (const auto* const workbench = world.Get<C_WorkbenchTypeConfig>(workshop))
    return "Workbench" + std::string(Engine::EnumName(workbench->TypeConfig->ToolType));
  if (const auto* const trader = world.Get<C_ContractProviderTypeConfig>(workshop))
    return Engine::EnumName(trader->TypeConfig->ContractProviderType);
  return Engine::EnumName(world.At<C_ConverterTypeConfig>(workshop).TypeConfig->ConverterType);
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
  WalkTo(place, distance);
  return false;
}

bool Worker::StepInto(Entity object) {
  constexpr float WellInside = 0.25f;
  return GoTo(Ground(World().At<CS_InteractableColliders>(object).at(0).Collider.Transform.Position),
              WellInside);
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
  // The hero strikes back, but not at a monster with a shield, to which blows do nothing.
  const Entity attacker = FindMonster(world, [&](Entity monster) {
    return Client::IsAfterHero(world.At<C_UnitState>(monster).State) && !world.IsEnabled<C_Shield>(monster);
  });
  if (attacker) Strike(attacker);
  return !attacker;
}

bool Worker::Fight(MonsterType type) {
  Engine::World& world = World();
  if (_struck && _struckType == type && !world.IsEnabled<C_IsAlive>(_struck)) {
    _struck = {};
    return Rest();
  }
  const Entity next = FindMonster(
      world, [&](Entity monster) { return world.At<C_MonsterConfig>(monster).Config->Type == type; });
  if (next) {
    Strike(next);
  } else {
    // It may still have to appear, or to come back.
    Rest();
  }
  return false;
}

bool Worker::FightAll() {
  const Entity monster = FindMonster(World(), [](Entity) { return true; });
  if (!monster) return Rest();
  Strike(monster);
  return false;
}

bool Worker::Dodge() {
  constexpr double ReactionTime = 0.25;
  const double now = _game.GetClock().SecondsSinceStart();
  const std::optional<glm::vec2> way = FindWayOutOfDanger(World());
  if (!way) _lastSafeTime = now;
  if (now < _lastSafeTime + ReactionTime) return false;
  _stick.SteerTo(HeroPlace() + *way);
  return true;
}

void Worker::Strike(Entity monster) {
  _struck = monster;
  _struckType = World().At<C_MonsterConfig>(monster).Config->Type;
  if (_isCareful && Dodge()) return;
  const C_ShieldByDeposits* const shield = World().Get<C_ShieldByDeposits>(monster);
  if (const Entity source = shield ? FindStanding(World(), shield->Deposits) : Entity()) return Mine(source);
  if (CanStrike(World(), monster)) {
    _stick.LetGo();
  } else {
    WalkTo(PlaceOf(World(), monster), ReachFor(World(), monster));
  }
}

bool Worker::Fetch(const std::vector<ItemAmount>& wanted) {
  std::vector<ItemType> toGather;
  bool isComplete = true;
  for (const ItemAmount& item : wanted) {
    const int missing = item.Amount - Owned().GetItemAmount(item.ItemType);
    if (missing <= 0) continue;
    isComplete = false;
    const Entity converter = FindConverter(World(), item.ItemType);
    if (!converter) {
      toGather.push_back(item.ItemType);
    } else if (OrderMissing(converter, missing, toGather)) {
      return false;
    }
  }
  if (isComplete) return true;
  // The hero waits for what is being made.
  if (toGather.empty()) {
    Rest();
  } else if (!FetchFromDeposit(toGather)) {
    FetchFromAfar(wanted, toGather.front());
  }
  return false;
}

bool Worker::OrderMissing(Entity converter, int missing, std::vector<ItemType>& toGather) {
  missing -= CountExpected(World(), converter);
  if (missing <= 0) return false;
  const ContractConfig& contract = *World().At<C_CurrentContract>(converter).Config;
  const int contracts = (missing + contract.Reward.Amount - 1) / contract.Reward.Amount;
  if (CountAffordableContracts(contract, Owned()) >= contracts) {
    Order(converter);
    return true;
  }
  const auto isMade = [this](const ItemAmountSerializable& part) {
    return static_cast<bool>(FindConverter(World(), part.ItemType));
  };
  if (std::ranges::any_of(contract.Requirements, isMade)) {
    Fetch(contract.GetRequirementsForNContracts(contracts));
    return true;
  }
  for (const ItemAmountSerializable& requirement : contract.Requirements)
    toGather.push_back(requirement.ItemType);
  return false;
}

void Worker::FetchFromAfar(const std::vector<ItemAmount>& wanted, ItemType missing) {
  const std::string source = FindSource(World(), missing);
  if (source.empty() && FetchFromMonster(missing)) return;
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
  if (!StepInto(workshop)) return;
  Engine::World& world = World();
  const std::string view = ViewOf(world, workshop);
  // A printer takes no order while it works.
  _button.Press(view + "/Panel/Start", world.At<C_CurrentContract>(workshop).Config->Duration);
}

bool Worker::Rest() {
  _button.LetGo();
  return _stick.LetGo();
}

bool Worker::FetchFromDeposit(const std::vector<ItemType>& types) {
  constexpr double LongestFlight = 3;
  Engine::World& world = World();
  const double now = _game.GetClock().SecondsSinceStart();
  const bool isRight = world.IsAlive(_deposit) && Gives(world, _deposit, types);
  if (!isRight || world.At<C_HealthPoints>(_deposit).HealthPoints <= 0) {
    const Entity next = FindDeposit(world, types);
    // The last pieces of what never grows back are still on their way to the hero.
    if (!next && isRight && now < _workTime + LongestFlight) return Rest(), true;
    _deposit = next;
  }
  if (!_deposit) return false;
  _workTime = now;
  Mine(_deposit);
  return true;
}

bool Worker::FetchFromMonster(ItemType type) {
  const Entity monster = FindPrey(World(), type);
  if (!monster) return false;
  if (World().IsEnabled<C_IsAlive>(monster)) {
    Strike(monster);
  } else {
    Rest();
  }
  return true;
}

void Worker::Mine(Entity deposit) {
  if (CanWorkHere(World(), deposit)) {
    _stick.LetGo();
  } else {
    WalkTo(PlaceOf(World(), deposit), ReachFor(World(), deposit));
  }
}

bool Worker::UseUp(int depositId) {
  const Entity deposit = FindStanding(World(), FindDeposits(World(), {depositId}));
  if (!deposit) return Rest();
  Mine(deposit);
  return false;
}

void Worker::WalkTo(const glm::vec2& place, float nearEnough) {
  // The engine's test island is no map.
  if (World().Query<>().With<C_HexTag>().IsEmpty()) return _stick.SteerTo(place);
  // In seconds. Trees fall and grow back between two looks at the map.
  constexpr double TimeBetweenLooks = 1;
  constexpr float Moved = 0.5f;
  const double now = _game.GetClock().SecondsSinceStart();
  if (!_way || glm::distance(_way->Goal(), place) > Moved || now > _lookTime + TimeBetweenLooks) {
    _way = std::make_shared<WayTo>(World(), place, nearEnough);
    _lookTime = now;
  }
  _stick.SteerTo(_way->NextFrom(_stick.HeroPlace()));
}

}  // namespace Varnholt

/*
 * Builds the lockable objects of the map config and what hangs on them: the unlocker, extra
 * colliders while locked, a monster in a spawner, links to deposits. A save record, when there is
 * one, wins over the config for the turned on, shown and unlocked states. The order of steps in
 * CreateLockableObject matters: the shown state is settled first, because the area and the locked
 * parts depend on it. Deposits have to be in the world beforehand, since they are looked up there.
 */
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "App/Common/WorldCreation/Unlockers.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// The extra colliders sit on an entity of their own, so they can be switched apart from the
// object's main colliders. Both entities link to each other. They start switched on only when the
// object is already shown, so Show or HideUntil must have run on the object before.
void AddLockedColliders(const MapEntityGeneratorParameters& parameters, MapObjectBuilder& object,
                        const LockableObjectConfig& config, const LockableObjectTypeConfig& type,
                        Engine::Entity hex) {
  if (type.AdditionalLockedStateCollider.empty()) return;
  MapObjectBuilder colliders(parameters, "AdditionalColliders_" + config.FullIdTag.Id);
  colliders.Add(C_LockableObjectLockedColliderTag{}, C_LockableLink{object});
  colliders.Place(config.Transform());
  colliders.SetColliders(type.AdditionalLockedStateCollider);
  colliders.StandOn(hex);
  parameters.World.Enable<CS_Collider>(colliders, parameters.World.Has<C_LockableShowState_Shown>(object));
  object.Add(C_LockableObjectLockedCollidersLink{colliders});
}

// The monster waits inside until its spawner is shown.
void AddSpawner(const MapEntityGeneratorParameters& parameters, MapObjectBuilder& object,
                const MonsterSpawnerConfig& spawner) {
  Engine::World& world = parameters.World;
  // Read from the world, not from the record, so this too must run after Show or HideUntil.
  const bool isShown = world.Has<C_LockableShowState_Shown>(object);
  object.Add(C_LockableObjectSpawnerTag{}, C_LockableObjectSpawnerState_Inactive{isShown});
  const MonsterConfig& config = spawner.MonsterConfig;
  const Engine::Entity monster = GenerateMonster(
      parameters, config, FindIn(parameters.GameSerializable.GameWorld.MonsterById, config.Id));
  // It was beaten for good.
  if (!monster) return;
  // A null monster also comes back when its hex is not on the map. The object then keeps its
  // spawner tag and state, but has no C_MonsterEntity.
  object.Add(C_MonsterEntity{monster});
  if (!isShown) {
    // This overrides the state that GenerateMonster took from the record or the config. A monster
    // still inside is neither alive nor able to respawn.
    world.At<C_MonsterState>(monster).State = MonsterState::Hidden;
    world.Enable<C_IsAlive>(monster, false);
    world.Enable<C_CanRespawn>(monster, false);
  }
  // A level or health of zero or less in the spawner keeps the value from the monster's type.
  if (spawner.MonsterLevel > 0) world.At<C_Level>(monster).Level = spawner.MonsterLevel;
  if (spawner.MaxMonsterHP <= 0) return;
  world.At<C_HealthPoints>(monster).HealthPoints = static_cast<float>(spawner.MaxMonsterHP);
  C_MaxHP& maximum = world.At<C_MaxHP>(monster);
  // Base and Value change together, as AddValues sets them. With MaxMonsterHP 500, the health,
  // Base and Value all become 500.
  maximum.Base = maximum.Value = spawner.MaxMonsterHP;
}

// Ids without a deposit in the world are left out without a word. The list follows the order of
// the world's query, not that of the config.
void AddDepositGenerator(MapObjectBuilder& object, const DepositGeneratorConfig& generator) {
  std::vector<CS_DepositForGeneratorEntities> deposits;
  for (const Engine::Entity deposit : FindDeposits(object.GetWorld(), generator.GeneratedDepositList)) {
    deposits.push_back({deposit});
  }
  object.Add(C_LockableObjectDepositGeneratorTag{}, std::move(deposits));
}

// Quests and scenes may switch the area on and off at any time.
void AddInteractionArea(MapObjectBuilder& object, const LockableObjectTypeConfig& type, bool isShown) {
  object.AddSwitched(C_InteractiveAreaShown{}, isShown);
  object.AddOff(C_Interaction{});
  object.SetInteractionArea(type.InteractionArea);
  object.GetWorld().Enable<CS_InteractableColliders>(object, isShown);
}

// Runs only for an object that is turned on and still locked. The last two steps read the shown
// state of the object, which the caller has settled by then.
void Lock(const MapEntityGeneratorParameters& parameters, MapObjectBuilder& object,
          const LockableObjectConfig& config, const LockableObjectTypeConfig& type, Engine::Entity hex) {
  object.AddOff(C_ClientUnlockTrackTag{});
  object.LockUntil(GetRequirementsFromConfig(config.UnlockPrice));
  CreateUnlockerForEntity(parameters, object, hex, config, type.UnlockerConfig, "UnlockerForLockableObject");
  AddLockedColliders(parameters, object, config, type, hex);
  if (config.MonsterSpawner) AddSpawner(parameters, object, *config.MonsterSpawner);
}

void CreateLockableObject(const MapEntityGeneratorParameters& parameters, const LockableObjectConfig& config,
                          Engine::Entity hex) {
  const std::string& id = config.FullIdTag.Id;
  const LockableObjectTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetLockableObjectTypeConfig(config.Type);
  const LockableObjectSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.LockableObjectsById, id);
  // An object without a record is turned on.
  const bool isTurnedOn = !saved || saved->IsTurnedOn;

  MapObjectBuilder object(parameters, fmt::format("LockableObject_{}:hex_{}", id, config.Coords.ToText()));
  object.Register(saved);
  object.Add(C_LockableObjectTag{}, C_LockableObjectData{isTurnedOn}, C_FullIdTag{config.FullIdTag},
             C_LockableObjectConfig{&config}, C_LockableObjectTypeConfig{&type});
  if (isTurnedOn) object.AddOff(C_WaitViewTag{});
  if (isTurnedOn && config.TurnOffOnUnlock) object.Add(C_TurnOffOnUnlock{});
  object.Place(config.Transform());
  // A turned off object is still built and registered, but without colliders, view tag, area,
  // unlocker or spawner.
  object.SetColliders(isTurnedOn ? type.Colliders : std::vector<ColliderConfig>{});
  object.StandOn(hex);

  // A record that says shown skips the requirements. One that says not shown waits for them again,
  // just like a new object.
  if (saved && saved->IsShown) {
    object.Show();
  } else {
    object.HideUntil(GetRequirementsFromConfig(config.ShowRequirements));
  }
  // Hiding the object switches its areas off. This one stays on, so it comes after that.
  if (isTurnedOn)
    AddInteractionArea(object, type, saved ? saved->IsInteractionAreaShown : config.IsInteractionAreaShown);
  // Example: a record with IsTurnedOn and IsShown true but IsUnlocked false leads through Show and
  // AddInteractionArea to Lock. With IsTurnedOn false as well, neither Unlock nor Lock is called.
  if (saved ? saved->IsUnlocked : !config.IsLocked()) {
    object.Unlock();
  } else if (isTurnedOn) {
    Lock(parameters, object, config, type, hex);
  }
  if (config.DepositGenerator) AddDepositGenerator(object, *config.DepositGenerator);
  object.SaveIfNew();
}

}  // namespace

void LockableObjectEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  const std::string& timeRiftToken = parameters.GameConfig.FeaturesConfig.TimeRiftConfig.EnableToken;
  // The token is looked up once for the whole map, as the answer is the same for every object.
  const bool hasTimeRift =
      parameters.HeroInventory.HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(timeRiftToken));
  for (const LockableObjectConfig& config : parameters.MapConfig.LockableObjects) {
    // Skipped before the hex is looked up, so a time rift without its token leaves no line in the
    // log.
    if (config.Type == LockableObjectType::TimeRift && !hasTimeRift) continue;
    const Engine::Entity hex = FindHex(parameters, "LockableObject", config.FullIdTag.Id, config.Coords);
    if (hex) CreateLockableObject(parameters, config, hex);
  }
}

}  // namespace Varnholt::Common

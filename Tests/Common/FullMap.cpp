/*
 * Fills the config and the map inherited from SmallContent, first the object types and then the
 * objects placed on the hex Open. The tags are completed last, when all objects are in their
 * lists.
 */
#include "Tests/Common/FullMap.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

// The types are appended and then edited at index 0, which is the new entry only while the list
// was empty before. The map lists are assigned, so whatever SmallContent had placed in them is
// replaced.
FullMap::FullMap() {
  GameObjectConfigs& types = Config.GameObjectConfigs;
  const ContractConfig contract{.Reward = {ItemType::Plank, 1}, .Requirements = {{ItemType::Wood, 2}}};
  types.Workbenches.push_back({});
  types.Workbenches[0].ToolType = ToolType::Axe;
  // Three contracts reward axes of tier 1, 2 and 3, so the workbench has a following tier to move
  // on to.
  for (const int tier : {1, 2, 3})
    types.Workbenches[0].Contracts.push_back({.Reward = {ItemType::Axe, tier}});
  types.Converters.push_back({});
  types.Converters[0].Contract = contract;
  types.ContractProviders.push_back({});
  types.Obstacles.push_back({});
  types.StateableObstacles.push_back({});
  // One state blocks the way and the other does not, so a change of state also changes the
  // collider.
  types.StateableObstacles[0].States = {{.HasCollider = true}, {.HasCollider = false}};
  types.LockableObjects.push_back({});
  types.LockableObjects[0].AdditionalLockedStateCollider = {{.Radius = 1}};
  types.Teleports.push_back({});
  types.InteractionButtons.push_back({});
  Config.UnitsTypeConfigs.Monsters = {{.Speed = 2, .MaxHealth = 10}};

  Map.Decors = {On<DecorObjectConfig>(Open)};
  Map.Monsters = {On<MonsterConfig>(Open)};
  Map.Obstacles = {On<ObstacleConfig>(Open)};
  Map.StateableObstacles = {On<StateableObstacleConfig>(Open)};
  Map.InteractionButtons = {On<InteractionButtonConfig>(Open)};
  Map.Chests = {On<MapChestConfig>(Open)};
  Map.Workbenches = {On<WorkbenchConfig>(Open)};
  Map.Workbenches[0].ToolType = ToolType::Axe;
  Map.Converters = {On<ConverterConfig>(Open)};
  Map.Converters[0].RewardAmount = 1;
  // One amount for the one requirement of the converter's contract; here it is 5 wood where the
  // type says 2.
  Map.Converters[0].RequirementAmount = {5};
  Map.ContractProviders = {On<ContractProviderConfig>(Open)};
  Map.ContractProviders[0].Contracts = {contract};
  Map.LockableObjects = {On<LockableObjectConfig>(Open)};
  Map.LockableObjects[0].UnlockPrice = {{ItemType::Wood, 5}};
  Map.Teleports = {On<TeleportConfig>(Open)};
  Map.Teleports[0].UnlockPrice = {{ItemType::LockableObjectUnlocked, 1}};
  Map.CompleteTags();
}

}  // namespace Varnholt::Common

/*
 * Builds the teleports of the map config, each with its colliders, its show state and its lock.
 * The save record settles whether a teleport is shown or unlocked; without one it waits for its
 * requirements, and the config tells whether it is locked. A locked teleport also enters itself in
 * the lockable objects it waits for, so those must already be in the world.
 */
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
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

// The server looks at the teleport again when one of these objects opens.
void WaitForLockableObjects(MapObjectBuilder& teleport, const std::vector<ItemAmount>& requirements) {
  Engine::World& world = teleport.GetWorld();
  // For this type of requirement, Amount is not a quantity but the id of the lockable object: an
  // Amount of 12 matches the id "12". Requirements already met are not in the list, and an id
  // without an object adds nothing.
  for (const ItemAmount& closed :
       GetUncompletedRequirementsByType(world, requirements, ItemType::LockableObjectUnlocked)) {
    for (auto [object, config] : world.Query<const C_LockableObjectConfig>()) {
      if (config.Config->FullIdTag.Id != std::to_string(closed.Amount)) continue;
      // One object can hold several teleports, so this one is appended to the list. The search
      // stops here, and the query is not walked on after the component is added.
      world.Add<CS_ChildrenForUnlock>(object)->push_back({teleport});
      break;
    }
  }
}

void CreateTeleport(const MapEntityGeneratorParameters& parameters, const TeleportConfig& config,
                    Engine::Entity hex) {
  const std::string& id = config.FullIdTag.Id;
  const TeleportTypeConfig& type = parameters.GameConfig.GameObjectConfigs.GetTeleportTypeConfig(config.Type);
  const TeleportSerializable* const saved = FindIn(parameters.GameSerializable.GameWorld.TeleportById, id);

  MapObjectBuilder teleport(parameters, fmt::format("Teleport_{}:hex_{}", id, config.Coords.ToText()));
  teleport.Register(saved);
  teleport.Add(C_TeleportTag{}, C_FullIdTag{config.FullIdTag}, C_TeleportConfig{&config},
               C_TeleportTypeConfig{&type});
  teleport.AddOff(C_WaitViewTag{}, C_Interaction{}, C_ClientUnlockTrackTag{});
  teleport.Place(config.Transform());
  teleport.SetColliders(type.Colliders);
  // The area comes from the panel config and is placed by the same transform as the teleport
  // itself.
  teleport.Add(std::vector{
      CS_InteractableColliders{GetColliderData(type.InteractablePanelConfig, config.Transform())}});
  teleport.StandOn(hex);

  if (saved && saved->IsShown) {
    teleport.Show();
  } else {
    std::vector<ItemAmount> requirements = GetRequirementsFromConfig(config.ShowRequirements);
    // The hex is added to the config's own requirements, so a teleport without any still waits for
    // its hex.
    requirements.push_back(HexRequirement(config.Coords.ToId()));
    teleport.HideUntil(requirements);
  }
  if (saved ? saved->IsUnlocked : !config.IsLocked()) {
    teleport.Unlock();
  } else {
    // The area added above stays off while the teleport is locked.
    parameters.World.Enable<CS_InteractableColliders>(teleport, false);
    const std::vector<ItemAmount> requirements = GetRequirementsFromConfig(config.UnlockPrice);
    teleport.LockUntil(requirements);
    WaitForLockableObjects(teleport, requirements);
    CreateUnlockerForEntity(parameters, teleport, hex, config, type.UnlockerConfig, "UnlockerForTeleport");
  }
  teleport.SaveIfNew();
}

}  // namespace

void TeleportEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const TeleportConfig& config : parameters.MapConfig.Teleports) {
    const Engine::Entity hex = FindHex(parameters, "Teleport", config.FullIdTag.Id, config.Coords);
    if (hex) CreateTeleport(parameters, config, hex);
  }
}

}  // namespace Varnholt::Common

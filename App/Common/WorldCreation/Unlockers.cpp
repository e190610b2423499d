/*
 * Creates unlock platforms and decides whether each is shown and whether it is unlocked.
 * CreateUnlocker makes the entity, restores what has been paid and links platform and lockable to
 * each other. PlaceUnlocker reads that link and the inventory back from the platform, so it must
 * come second, and CreateUnlockerForEntity runs both in a row.
 */
#include "App/Common/WorldCreation/Unlockers.h"

#include <fmt/core.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Common {
namespace {

// The record is found by the number of the lockable, not of the platform, so the lockable must
// have its C_EntityId by now. The result is null when nothing was saved for it.
const UnlockerSerializable* FindSaved(const MapEntityGeneratorParameters& parameters,
                                      Engine::Entity lockable) {
  return FindIn(parameters.GameSerializable.GameWorld.UnlockersByEntityId,
                parameters.World.At<C_EntityId>(lockable).EntityId);
}

}  // namespace

Engine::Entity CreateUnlocker(const MapEntityGeneratorParameters& parameters, Engine::Entity lockable,
                              Engine::Entity hex, std::string name) {
  const UnlockerSerializable* const saved = FindSaved(parameters, lockable);
  MapObjectBuilder unlocker(parameters, std::move(name));
  unlocker.Register(saved);
  // Without a saved record the inventory is empty, which means that nothing has been paid yet.
  unlocker.Add(C_UnlockerTag{}, C_StaticGOTag{}, C_LockableLink{lockable},
               C_Inventory{saved ? DeserializeInventory(saved->Inventory) : std::make_shared<Inventory>()});
  unlocker.AddOff(C_WaitViewTag{}, C_ClientUnlockTrackTag{}, C_Interaction{});
  unlocker.StandOn(hex);
  unlocker.SaveIfNew();
  // This is the way back from the lockable to its platform. C_LockableLink above leads the other
  // way.
  parameters.World.Add<C_UnlockerLink>(lockable, {unlocker});
  parameters.World.Add<C_UnlockTrackTag>(lockable);
  return unlocker;
}

void PlaceUnlocker(const MapEntityGeneratorParameters& parameters, Engine::Entity entity,
                   const C_Transform& lockable, const UnlockerPositionConfig& position,
                   const ItemAmounts& showRequirements, const ItemAmounts& unlockRequirements) {
  Engine::World& world = parameters.World;
  // The builder takes up the existing platform entity here and makes no new one.
  MapObjectBuilder unlocker(parameters, entity);
  unlocker.Place(lockable);
  unlocker.Add(C_UnlockerPositionConfig{position},
               std::vector{CS_InteractableColliders{
                   GetPlatformArea(lockable, position, parameters.GameConfig.UnlockerPlatformViewConfig)}});
  // The client switches the area on when the platform can be seen.
  world.Enable<CS_InteractableColliders>(unlocker, false);

  const Engine::Entity owner = world.At<C_LockableLink>(unlocker).Entity;
  const UnlockerSerializable* const saved = FindSaved(parameters, owner);
  const Inventory& paid = *world.At<C_Inventory>(unlocker).Inventory;
  // Requirements decide only for a platform without a record. Saved states win, so a platform that
  // has been unlocked stays so even if its price in the config changes later.
  const std::vector<ItemAmount> toShow = GetRequirementsFromConfig(showRequirements);
  const std::vector<ItemAmount> toUnlock = GetRequirementsFromConfig(unlockRequirements);
  // As long as the object can be used by itself, its platform stays hidden.
  const bool isShown = saved ? saved->IsShown
                             : !world.IsEnabled<C_InteractiveAreaShown>(owner) &&
                                   AreRequirementsFulfilled(world, toShow, &paid);
  const bool isUnlocked = saved ? saved->IsUnlocked : AreRequirementsFulfilled(world, toUnlock, &paid);
  isShown ? unlocker.Show() : unlocker.HideUntil(toShow);
  isUnlocked ? unlocker.Unlock() : unlocker.LockUntil(toUnlock);
}

Engine::Entity CreateUnlockerForEntity(const MapEntityGeneratorParameters& parameters,
                                       Engine::Entity lockable, Engine::Entity hex,
                                       const LockableConfig& config, const UnlockerPositionConfig& position,
                                       std::string_view namePrefix) {
  Engine::World& world = parameters.World;
  // With the prefix "Chest" and a lockable numbered 42, the platform is named "Chest_42".
  const Engine::Entity unlocker = CreateUnlocker(
      parameters, lockable, hex, fmt::format("{}_{}", namePrefix, world.At<C_EntityId>(lockable).EntityId));
  // A lockable without a visible platform still gets an unlocker entity, so its conditions work
  // the same way. The tag marks it as hidden.
  if (!config.HasPlatform()) world.Add<C_HiddenUnlocker>(unlocker);
  // The lockable must have been placed before this, because its transform is read here.
  PlaceUnlocker(parameters, unlocker, world.At<C_Transform>(lockable), position,
                config.PlatformShowRequirements, config.PlatformConditions());
  return unlocker;
}

}  // namespace Varnholt::Common

#include "App/Client/Lockables/LockableSystems.h"

#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/Lockables/BuildUnlockers.h"
#include "App/Client/Lockables/LockableObjectSystems.h"
#include "App/Client/ResourceAnimations/GiftPopups.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Teleports/TeleportSystems.h"
#include "App/Common/Analytics/Milestones.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

class S_ClientLockableUnlock final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientLockableUnlock::OnShow);
    On(&S_ClientLockableUnlock::OnUnlock);
  }

  void OnShow(const LockableShowNetworkMessage& message) {
    GetWorld().Enable<C_ClientShowTrackTag>(FindEntity(message.EntityId));
  }
  void OnUnlock(const LockableUnlockNetworkMessage& message) {
    GetWorld().Enable<C_ClientUnlockTrackTag>(FindEntity(message.EntityId));
  }
  Entity FindEntity(int id) const { return Service<EntityRegistry>().GetEntity(id); }

  void OnUpdate() override {
    HandleMessages();
    Engine::World& world = GetWorld();
    for (auto [hidden, requirements] :
         world.Query<const CS_ShowRequirements>().With<C_ClientShowTrackTag>()) {
      if (!AreHexesOpen(requirements)) continue;
      world.Enable<C_ClientShowTrackTag>(hidden, false);
      world.Remove<C_LockableShowState_Hidden>(hidden);
      world.Add<C_LockableShowState_Appearing>(hidden);
    }
    for (auto [locked, requirements] :
         world.Query<const CS_UnlockRequirements>()
             .With<C_ClientUnlockTrackTag, C_LockableLockState_Locked>()
             .Any<C_UnlockerTag, C_HexView, C_LockableObjectView, C_TeleportView>()
             .None<C_LockableShowState_Appearing>()) {
      if (AreHexesOpen(requirements)) Unlock(locked);
    }
  }

  // The server has checked all other requirements. For the client a hex is open only when the player has seen
  // it rise.
  template <class Element>
  bool AreHexesOpen(const std::vector<Element>& requirements) {
    return GetUncompletedRequirementsByType(GetWorld(), requirements, ItemType::HexUnlocked).empty();
  }

  void Unlock(Entity lockable) {
    Engine::World& world = GetWorld();
    world.Enable<C_ClientUnlockTrackTag>(lockable, false);
    world.Destroy(DetachUnlocker(world, lockable));
    world.Remove<C_LockableLockState_Locked>(lockable);
    world.Add<C_LockableLockState_Unlocking>(lockable);
    if (world.Has<C_HexTag>(lockable)) return RaiseHex(lockable);
    if (world.Has<C_LockableObjectTag>(lockable)) return OpenObject(lockable);
    world.Has<C_TeleportTag>(lockable) ? OpenTeleport(lockable) : OpenPlatform(lockable);
  }

  void RaiseHex(Entity hex) {
    Engine::World& world = GetWorld();
    const HexConfig& config = *world.At<C_HexConfig>(hex).HexConfig;
    if (Milestones::IsHex(config.FullIdTag.MapId, config.Coords)) {
      Service<AnalyticsController>().SendEvent(
          HexUnlockedEventParamContainer{.HexId = config.Coords.ToText()});
    }
    if (config.HidingType == HexHidingType::Spoilage) {
      Service<SoundManager>().PlaySound(SoundType::SpoilageUnlock);
    }
    world.At<C_HexView>(hex).View->Unlock(
        !ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay,
        WhenSeen(hex, [](Engine::World& world, Entity hex) {
          SendToOtherSide(world,
                          UnlockHexWithAnimationCompleteNetworkMessage{world.At<C_EntityId>(hex).EntityId});
        }));
    Play(config.OnUnlockScenario);
  }

  void Play(const ScenarioRef& scenario) {
    if (scenario) Service<ScenarioManager>().RequestRunScenario(scenario.Share());
  }

  void OpenObject(Entity object) {
    Engine::World& world = GetWorld();
    LockableObjectView& view = *world.At<C_LockableObjectView>(object).View;
    if (const auto* const locked = world.Get<C_LockableObjectLockedCollidersLink>(object))
      world.Enable<CS_Collider>(locked->Entity, false);
    // The server has given the rewards already. Here they are only seen.
    ShowFind(world, view.Object(),
             ToRewardItems(world.At<C_LockableObjectConfig>(object).Config->RewardsOnUnlock));
    view.Unlock(true, WhenSeen(object));
    Play(world.At<C_LockableObjectConfig>(object).Config->OnUnlockScenario);
  }

  void OpenTeleport(Entity teleport) {
    // The hero is taken along from the moment that the teleport is open, even if he stands in it by then.
    GetWorld().At<C_TeleportView>(teleport).View->Unlock(
        true, WhenSeen(teleport, [](Engine::World& world, Entity teleport) {
          world.Enable<CS_InteractableColliders>(teleport);
          ServicesOf(world).Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(teleport);
        }));
  }

  // Views call this back when they are done, perhaps after the lockable or its world is gone.
  std::function<void()> WhenSeen(Entity lockable, std::function<void(Engine::World&, Entity)> andThen = {}) {
    return [world = Engine::Ref(GetWorld()), lockable, andThen = std::move(andThen)] {
      if (!world || !world->Has<C_LockableLockState_Unlocking>(lockable)) return;
      FinishUnlocking(*world, lockable);
      if (andThen) andThen(*world, lockable);
    };
  }

  void OpenPlatform(Entity platform) {
    if (const C_UnlockerView* const holder = GetWorld().Get<C_UnlockerView>(platform)) {
      holder->View->SetLocked(false);
    }
    FinishUnlocking(GetWorld(), platform);
  }

  static void FinishUnlocking(Engine::World& world, Entity lockable) {
    world.Remove<C_LockableLockState_Unlocking>(lockable);
    world.Add<C_LockableLockState_Unlocked>(lockable);
    ServicesOf(world).Need<ChangesManager>().AppendChanges<C_LockableLockState_Unlocked>(lockable);
  }
};

class S_InteractionAreas final : public S_MessageBase {
  void OnCreate() override { On(&S_InteractionAreas::Switch); }

  void Switch(const SetInteractionAreaVisibilityNetworkMessage& message) {
    const Entity object = Service<EntityRegistry>().GetEntity(message.EntityId);
    if (!object) {
      return EngineLoggerUtils::Error(Name(), "Entity with id={} was not found in client world",
                                      message.EntityId);
    }
    GetWorld().Enable<C_InteractiveAreaShown>(object, message.IsVisible);
    GetWorld().Enable<CS_InteractableColliders>(object, message.IsVisible);
    Service<ChangesManager>().AppendChanges<CS_InteractableColliders>(object);
  }
};

}  // namespace

void AddLockableSystems(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientLockableUnlock>(world);
  AddSystems<PostLogicGroup, S_InteractionAreas>(world);
}

}  // namespace Varnholt::Client

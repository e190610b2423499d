#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Events/LockableEvents.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Server/Lockables/LockableRules.h"
#include "App/Server/MapObjects/TurnOffRules.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestRules.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// For phases that can only go on where their object stands.
void AskForJourney(Engine::World& world, const FullIdTag& object) {
  ServicesOf(world).Need<EventManager>().Publish(NeedMoveToMapForCompleteQuestEvent{object.MapId});
}

// Whether nothing is left to wait for: the hero has emptied a chest that opens once, which gives back its
// number, or a scene has taken an obstacle away.
bool IsGone(Engine::World& world, const FullIdTag& object) {
  return object.MapId == world.Single<C_CurrentMapConfig>().MapConfig->Id &&
         !FindObjectByFullIdTag<C_EntityIdCleanupTag>(world, object);
}

// The client tells only when he comes.
bool IsHeroAt(Engine::World& world, Engine::Entity object) {
  // The ring of what is still to come up may reach on to open land.
  if (!world.IsEnabled<C_InteractiveAreaShown>(object) || !world.Has<C_LockableShowState_Shown>(object))
    return false;
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  const ColliderData body =
      GetColliderData(world.At<C_HeroConfig>(hero).HeroConfig->ColliderData, world.At<C_Transform>(hero));
  return AreCollidersOverlaps(body, world.At<CS_InteractableColliders>(object));
}

// What is open before it was asked for counts, too. An object of another map waits until the hero gets there.
template <class Config, class Event>
class UnlockHandler : public AEventBasedQuestPhaseHandler<Config, Event> {
 public:
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler<Config, Event>::OnStartPhase(isFromSave);
    _lockable = FindObjectByFullIdTag(this->World(), this->Phase().LockableId);
    if (!_lockable)
      EngineLoggerUtils::Warning("Quests", "Entity with FullIdTag={} was not found on current map",
                                 this->Phase().LockableId.ToString());
    if (this->World().template Has<C_LockableLockState_Unlocked>(_lockable)) this->FinishPhase();
  }
  void ProcessPhase() override {
    if (!_lockable) AskForJourney(this->World(), this->Phase().LockableId);
  }
  // The client hides them itself when it sees the land rise, but this may have been open before.
  void OnFinishPhase() override { HidePointersTo(this->World(), this->Phase().LockableId); }

 protected:
  Engine::Entity Lockable() const { return _lockable; }

 private:
  Engine::Entity _lockable;
};

class UnlockLockableQuestPhaseHandler final
    : public UnlockHandler<UnlockLockableQuestPhaseConfig, UnlockLockableEvent> {
  void OnEvent(const UnlockLockableEvent& event) override {
    if (event.LockableId == Phase().LockableId) FinishPhase();
  }
};

class UnlockHexWithAnimationQuestPhaseHandler final
    : public UnlockHandler<UnlockHexWithAnimationQuestPhaseConfig, UnlockHexWithAnimationEvent> {
  void OnEvent(const UnlockHexWithAnimationEvent& event) override {
    const C_EntityId* const id = World().Get<C_EntityId>(Lockable());
    if (id && id->EntityId == event.HexEntityId) FinishPhase();
  }
};

class WaitingInteractionWithObjectQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<WaitingInteractionWithObjectQuestPhaseConfig,
                                          InteractionWithObjectEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    if (IsHeroAt(World(), FindObjectByFullIdTag<C_InteractiveAreaShown>(World(), Phase().ObjectId)))
      FinishPhase();
  }
  void OnEvent(const InteractionWithObjectEvent& event) override {
    if (event.ObjectFullIdTag == Phase().ObjectId) FinishPhase();
  }
  void ProcessPhase() override {
    if (IsGone(World(), Phase().ObjectId)) FinishPhase();
  }
};

class WaitingMinDistanceToObjectQuestPhaseHandler final
    : public AQuestPhaseHandler<WaitingMinDistanceToObjectQuestPhaseConfig> {
  void OnStartPhase(bool) override { _target = FindObjectByFullIdTag(World(), Phase().ObjectId); }
  void ProcessPhase() override {
    if (IsGone(World(), Phase().ObjectId)) return FinishPhase();
    const C_Transform* const target = World().Get<C_Transform>(_target);
    const C_Transform* const hero = World().Get<C_Transform>(World().SingleEntity<C_HeroTag>());
    if (!target || !hero) return;
    if (glm::distance(target->Position, hero->Position) < Phase().MinDistanceToObject) FinishPhase();
  }

  Engine::Entity _target;
};

class HideQuestPointerQuestPhaseHandler final : public AQuestPhaseHandler<HideQuestPointerQuestPhaseConfig> {
  void ProcessPhase() override {
    Need<IServerAdapter>().ServerSendMessage(HideQuestPointerNetworkMessage{Phase().TargetId});
    FinishPhase();
  }
};

class SetInteractionAreaVisibilityOnObjectQuestPhaseHandler final
    : public AQuestPhaseHandler<SetInteractionAreaVisibilityOnObjectQuestPhaseConfig> {
  void ProcessPhase() override {
    if (SetInteractionAreaVisibility(World(), Phase().ObjectFullId, Phase().IsVisible)) {
      FinishPhase();
    } else {
      AskForJourney(World(), Phase().ObjectFullId);
    }
  }
};

class TurnoffMapObjectQuestPhaseHandler final : public AQuestPhaseHandler<TurnoffMapObjectQuestPhaseConfig> {
  void ProcessPhase() override {
    TurnOffMapObject(World(), Phase().FullIdTag, GetTurnOffRules());
    FinishPhase();
  }
};

}  // namespace

void RegisterMapObjectPhases(QuestPhaseHandlerRegistry& registry) {
  registry
      .Register<UnlockLockableQuestPhaseHandler, UnlockHexWithAnimationQuestPhaseHandler,
                WaitingInteractionWithObjectQuestPhaseHandler, WaitingMinDistanceToObjectQuestPhaseHandler,
                HideQuestPointerQuestPhaseHandler, SetInteractionAreaVisibilityOnObjectQuestPhaseHandler,
                TurnoffMapObjectQuestPhaseHandler>();
}

}  // namespace Varnholt::Server

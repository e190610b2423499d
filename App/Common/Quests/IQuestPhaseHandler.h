#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// Plays one phase of a quest. Only the server has any.
class IQuestPhaseHandler {
 public:
  virtual ~IQuestPhaseHandler() = default;

  // Called before all others.
  virtual void SetData(Engine::World& world, Engine::Entity quest) = 0;
  // A phase from the save has begun before, and keeps the points that it had.
  virtual void OnStartPhase(bool isFromSave) = 0;
  // Called in each update until the phase is finished.
  virtual void ProcessPhase() = 0;
  virtual void OnFinishPhase() = 0;
};

}  // namespace Varnholt::Common

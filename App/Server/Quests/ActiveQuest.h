#pragma once

#include "Vocabulary/QuestLocator.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The one quest that the player is on. When he takes its reward, the next one of the line begins. The system
// must come before the save pass.
void AddActiveQuest(Engine::World& world);

// Begins this quest in place of the active one.
void SetActiveQuest(Engine::World& world, Common::QuestLocator quest);

}  // namespace Varnholt::Server

#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// A new version of the game may bring quests that come before the one that the player is on. What they open on
// this map opens by itself, and what they have him make for it is his: the quests ahead build on both.
void MakeUpForMissedQuests(Engine::World& world, Engine::Entity activeQuest);

}  // namespace Varnholt::Server

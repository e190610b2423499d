#pragma once

#include "Configs/Items/FullIdTag.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/HexCoords.h"

namespace Engine {
class World;
}

// Opens things of the server's world without the player: they appear, and the hero gets and pays what they
// ask for. The usual rules then open them, with all that follows from it.
namespace Varnholt::Server {

// Opens the hex, and before it all hexes that must be open first.
void UnlockHex(Engine::World& world, Common::HexCoords coords);
// Opens a lockable object or a teleport, together with its hex.
void UnlockByFullIdTag(Engine::World& world, const Common::FullIdTag& fullIdTag);
// Opens only this hex or object.
void UnlockLockable(Engine::World& world, Engine::Entity lockable);

}  // namespace Varnholt::Server

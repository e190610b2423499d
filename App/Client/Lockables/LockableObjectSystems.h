#pragma once

#include "App/Client/Lockables/LockableObjectView.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

struct C_LockableObjectView {
  Engine::Ref<LockableObjectView> View;
};

void AddLockableObjectViewBuilder(Engine::World& world);
// Some lockable objects also let out a monster, or bring back deposits. These systems come after the one that
// opens the objects.
void AddLockableObjectSystems(Engine::World& world);

}  // namespace Varnholt::Client

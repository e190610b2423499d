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
// What some of them do besides: let out a monster, or bring back deposits. After the system that opens them.
void AddLockableObjectSystems(Engine::World& world);

}  // namespace Varnholt::Client

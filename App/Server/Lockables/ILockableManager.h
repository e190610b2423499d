#pragma once

#include "Engine/Ecs/Entity.h"

namespace Varnholt::Server {

// The server's way to change the state of what can be locked.
class ILockableManager {
 public:
  virtual ~ILockableManager() = default;
  // Lets the object appear, whatever it still waits for.
  virtual void Show(Engine::Entity lockable) = 0;
};

}  // namespace Varnholt::Server

#pragma once

#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "App/Server/Lockables/ILockableManager.h"

namespace Varnholt::Server {

// Shows and opens what is hidden and locked: nobody else does on the server. The client is told, the new
// state is saved, and what waited for it is looked at from now on. When to do it is up to the caller.
class ServerLockableManager final : public Common::IManager,
                                    public ILockableManager,
                                    public Common::IServerResettableModule {
 public:
  using Interfaces = Common::Types<ILockableManager>;

  void SetWorld(Engine::World& world) { _world = &world; }
  void Reset() override { _world = nullptr; }

  void Show(Engine::Entity lockable) override;
  // Opens the object. Its platform leaves, and what it gives is the hero's in the same save.
  void Unlock(Engine::Entity lockable);

 private:
  void Reward(Engine::Entity lockable);
  void WatchThoseThatWaitFor(Engine::Entity opened);

  Engine::World* _world = nullptr;
};

}  // namespace Varnholt::Server

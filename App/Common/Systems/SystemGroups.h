#pragma once

#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

// The steps of a world's update. The server has no views and leaves their groups out.
struct InitialGroup final : Engine::SystemGroup {};
struct PrepareGroup final : Engine::SystemGroup {
  using After = Engine::Systems<InitialGroup>;
};
struct ViewSpawnGroup final : Engine::SystemGroup {
  using After = Engine::Systems<PrepareGroup>;
};
struct PreLogicGroup final : Engine::SystemGroup {
  using After = Engine::Systems<InitialGroup, ViewSpawnGroup>;
};
struct CoreLogicGroup final : Engine::SystemGroup {
  using After = Engine::Systems<PreLogicGroup>;
};
struct PostLogicGroup final : Engine::SystemGroup {
  using After = Engine::Systems<CoreLogicGroup>;
};
struct PreViewGroup final : Engine::SystemGroup {
  using After = Engine::Systems<PostLogicGroup>;
};
struct ViewGroup final : Engine::SystemGroup {
  using After = Engine::Systems<PreViewGroup>;
};
struct CleanupGroup final : Engine::SystemGroup {
  using After = Engine::Systems<PostLogicGroup, CoreLogicGroup, ViewGroup>;
};

// Gives an empty world its steps.
template <class... Group>
void AddGroups(Engine::World& world) {
  world.Root().Create<Group...>();
}

// How a feature adds its rules to a world that has its steps:
//
//   void AddUnlockerSystems(Engine::World& world) {
//     AddSystems<CoreLogicGroup, S_ServerCheckUnlocker>(world);
//     AddSystems<CleanupGroup, S_RemoveUnlockers, S_ForgetPayments>(world);
//   }
template <class Group, class... S>
void AddSystems(Engine::World& world) {
  world.FindSystem<Group>()->template Create<S...>();
}

}  // namespace Varnholt::Common

#pragma once

#include "Engine/Ecs/SystemGroup.h"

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

}  // namespace Varnholt::Common

#pragma once

#include "App/Client/Lockables/UnlockerView.h"
#include "Engine/Ecs/ComponentKind.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Outlives the unlocker, so that the platform can leave in its own time.
struct C_UnlockerView {
  static constexpr auto Kind = Engine::Cleanup;
  Engine::Ref<UnlockerView> View;
};

void AddUnlockerViewBuilder(Engine::World& world);
void AddUnlockerViewCleanup(Engine::World& world);

// The hero pays while he stands on a platform, faster and faster. After the systems that notice where he is.
void AddUnlockerPayments(Engine::World& world);

}  // namespace Varnholt::Client

/*
 * Moves each walker once per update, with the TestLand service deciding where it may end up.
 */
#include "Main/TestScene/TestWalking.h"

#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Main/TestScene/TestLand.h"

namespace Varnholt {

DESCRIBE(C_TestWalker, Position, Direction, Speed);

void S_TestWalking::OnUpdate() {
  const TestLand& land = GetWorld().Service<TestLand>();
  const float seconds = static_cast<float>(GetClock().FrameTime());
  for (auto [entity, walker] : GetWorld().Query<C_TestWalker>()) {
    // Speed times frame time makes the step: at full direction, 5.5 units a second over 1/60
    // second is about 0.09 units.
    walker.Position = land.Walk(walker.Position, walker.Position + walker.Direction * walker.Speed * seconds);
  }
}

}  // namespace Varnholt

#include "App/Common/Values/RecalculateValues.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
namespace {

TEST(Values, PercentagesNeverCompoundAndWholeNumbersRoundUp) {
  EXPECT_EQ(CalculateValue(10, {5}, {25, 10}), 21);
  EXPECT_EQ(CalculateValue(15, {}, {-25}), 12);
  EXPECT_EQ(CalculateValue(100, {}, {50, 50}), 200);
  EXPECT_FLOAT_EQ(CalculateValue(10.0f, {5.0f}, {25.0f, 10.0f}), 20.25f);
}

struct HealthCase {
  int OldMaximum, NewMaximum;
  float Health, Expected;
};

TEST(Values, HealthFollowsItsMaximum) {
  for (const HealthCase& c : std::vector<HealthCase>{
           {100, 120, 40, 60}, {100, 50, 80, 30}, {100, 20, 30, 1}, {100, 120, 0, 20}, {100, 100, 0, 0}}) {
    Engine::Clock clock;
    Engine::World world("World", clock);
    const Engine::Entity unit = world.Create("Unit");
    C_MaxHP maximum;
    maximum.Base = c.NewMaximum;
    maximum.Value = c.OldMaximum;
    world.Add<C_MaxHP>(unit, maximum);
    world.Add<C_HealthPoints>(unit, {c.Health});
    RecalculateValues(world, unit, nullptr, HealthFollows::Yes);
    EXPECT_EQ(world.At<C_HealthPoints>(unit).HealthPoints, c.Expected)
        << c.OldMaximum << " to " << c.NewMaximum;
  }
}

TEST(Values, AChangeThatCameTooLateIsNotForgotten) {
  Engine::Clock clock;
  Engine::World world("World", clock);
  world.Root().Create<S_RecalculateBonusedValueComponentsSystem, S_RecalculateDirtyEntitiesCleanup>();
  const Engine::Entity hero = world.Create("Hero");
  world.Add<C_CalculatableValueDirtyTag>(hero);
  C_MoveSpeed& speed = *world.Add<C_MoveSpeed>(hero);
  speed.Base = 4;
  world.Update();
  EXPECT_EQ(speed.Value, 4);
  EXPECT_FALSE(world.IsEnabled<C_CalculatableValueDirtyTag>(hero));

  // Changes the speed between the two systems of one update.
  speed.PercentModifier = {50};
  speed.IsNeedRecalculate = true;
  world.Enable<C_CalculatableValueDirtyTag>(hero);
  world.FindSystem<S_RecalculateBonusedValueComponentsSystem>()->SwitchOn(false);
  world.Update();
  EXPECT_TRUE(world.IsEnabled<C_CalculatableValueDirtyTag>(hero));
  world.FindSystem<S_RecalculateBonusedValueComponentsSystem>()->SwitchOn();
  world.Update();
  EXPECT_EQ(speed.Value, 6);
}

}  // namespace
}  // namespace Varnholt::Common

/*
 * Checks which raid level is offered as the hero's level changes, and what keeps that offer fixed.
 * One world is carried through all steps, so each expectation also depends on the offer left by
 * the step before.
 */
#include "App/Common/Raids/RaidLevels.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

RaidLevelConfig Level(int globalIdx, int minHeroLevel, int maxHeroLevel) {
  return {.GlobalIdx = globalIdx, .MinHeroLevel = minHeroLevel, .MaxHeroLevel = maxHeroLevel};
}

// The text reads planet, index within the planet, global index. Level 8 fits both a/1/1 and b/0/2,
// and the first wins; level 25 is above every range and gets the last level.
TEST(RaidLevels, FollowTheHeroUnlessARaidIsChosen) {
  GameConfig config;
  config.FeaturesConfig.RaidsConfig.Planets = {{"a", {Level(0, 1, 5), Level(1, 6, 10)}},
                                               {"b", {Level(2, 8, 20)}}};
  FillableConfigsProvider noConfigsFromAfar;
  ConfigManager configs;
  configs.Init(config, noConfigsFromAfar);
  Engine::Clock clock;
  Engine::World world("World", clock);
  ServicesOf(world).Add(configs);
  world.Root().Create<S_RaidLevelActualize>();
  const Engine::Entity hero = world.Create("Hero"), raids = world.Create("Raids");
  world.Add<C_HeroTag>(hero);
  Inventory& items = *world.Add<C_Inventory>(hero)->Inventory;
  MapConfig map;
  world.Add<C_CurrentMapConfig>(world.Create("Map"), {&map});
  UpdateActualRaidLevel(world, raids, 1);

  const auto offeredFor = [&](int heroLevel) {
    items.SetItemAmount(ItemType::HeroLevel, heroLevel);
    world.Update();
    return world.At<C_RaidLevelConfig>(raids).Locator.ToString();
  };
  EXPECT_EQ(offeredFor(5), "a/0/0");
  EXPECT_EQ(offeredFor(8), "a/1/1");
  EXPECT_EQ(offeredFor(25), "b/0/2");
  // With a locator on the entity the level counts as chosen, so dropping to hero level 3 leaves
  // b/0/2 in place until the locator is removed.
  world.Add<C_RaidLevelLocator>(raids);
  EXPECT_EQ(offeredFor(3), "b/0/2");
  world.Remove<C_RaidLevelLocator>(raids);
  EXPECT_EQ(offeredFor(3), "a/0/0");
  // The world holds a pointer to this map, so the change takes effect at once. During a raid the
  // offer stays at a/0/0, although level 8 would otherwise give a/1/1.
  map.MapProperties.MapType = MapType::Raid;
  EXPECT_EQ(offeredFor(8), "a/0/0");
  EXPECT_EQ(world.At<C_RaidPlanetConfig>(raids).Config->PlanetId, "a");
}

}  // namespace
}  // namespace Varnholt::Common

#include <gtest/gtest.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "Configs/GameConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

TEST(Workshops, TheNearestOneShowsWhatItOffers) {
  Engine::TemporaryFolder folder;
  GameRun run(folder.Path());
  GameConfig& design = run.Design();
  const std::string& start = design.PlanetsConfig.Planets.at(0).MainLocation;
  for (const std::shared_ptr<MapConfig>& map : design.MapConfigs) {
    if (map->Id != start) continue;
    WorkbenchConfig bench;
    bench.ToolType = ToolType::Axe;
    bench.Offset = {-1, 0, 1};
    ContractProviderConfig trader;
    trader.Contracts = {{.Reward = {ItemType::Plank, 1}, .Requirements = {{ItemType::Wood, 1}}}};
    trader.Offset = {0, 0, 1};
    bench.Angle = trader.Angle = 180;
    map->Workbenches = {bench};
    map->ContractProviders = {trader};
  }
  ASSERT_TRUE(run.Play());
  // The first scene is over.
  run.Wait(20);

  Engine::World& world = *run.Client();
  const auto standAt = [&](Engine::Entity workshop) {
    world.At<C_Transform>(world.SingleEntity<C_HeroTag>()).Position =
        world.At<CS_InteractableColliders>(workshop).at(0).Collider.Transform.Position;
    run.Wait(1);
  };
  // Fails for what is hidden.
  const auto find = [&](const std::string& panel) { run.App.GetInterface().FindElement(panel); };
  for (int round = 0; round < 2; ++round) {
    standAt(world.SingleEntity<C_WorkbenchTag>());
    EXPECT_NO_THROW(find("WorkbenchAxe/Panel"));
    EXPECT_ANY_THROW(find("Smuggler/Panel"));
    standAt(world.SingleEntity<C_ContractProviderTag>());
    EXPECT_ANY_THROW(find("WorkbenchAxe/Panel"));
    EXPECT_NO_THROW(find("Smuggler/Panel"));
  }
}

}  // namespace
}  // namespace Varnholt

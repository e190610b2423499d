#include "App/Client/Hero/HeroView.h"

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct HeroViewTest : MapViewsTest {
  HeroViewTest() {
    Content.Config.SkinsConfig.Configs = {{.NameKey = "wanderer", .Id = 0}, {.NameKey = "fox", .Id = 1}};
    Game.Client.Services.Add(UI);
    AddHeroViewBuilder(World);
    AddToolViewBuilder(World);
    AddHeroRespawn(World);
    AddToolSystems(World);
    AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem>(World);
    AddHeroViewSystems(World);
    Play(2);
  }
  ~HeroViewTest() override { Played.reset(); }

  std::string NameOfHeldTool() {
    std::string name;
    for (auto [tool, holder] : World.Query<const C_ToolView>()) {
      if (holder.View->Object().IsActiveInTree()) name += holder.View->Object().Name();
    }
    return name;
  }

  Engine::World& World = Game.Client.World;
};

TEST_F(HeroViewTest, AppearsWithOneToolAndGetsABetterOne) {
  EXPECT_FALSE(World.IsEnabled<C_Respawn>(World.SingleEntity<C_HeroTag>()));
  EXPECT_EQ(NameOfHeldTool(), "Pickaxe_01");
  Game.Client.HeroInventory().SetItemTiers(ItemType::Axe, {0, 1});
  Play(0.3);
  EXPECT_EQ(NameOfHeldTool(), "Axe_02");
  EXPECT_EQ(Game.Client.At<C_ToolDamage>("AxeToolEntity").Value, 2);
  // There is no model for so high a tier, so the last one stays.
  Game.Client.HeroInventory().SetItemTiers(ItemType::Axe, {0, 1, 7});
  Play(0.3);
  EXPECT_EQ(NameOfHeldTool(), "Axe_02");
}

TEST_F(HeroViewTest, ASkinThatIsTakenOffReportsNothingMore) {
  auto* const skin = Resources.Spawn<HeroSkinView>("Skin_wanderer", App.GetScene().Root());
  int reports = 0;
  skin->Dissolve().Materialize([&] { ++reports; });
  Play(0.1);
  Resources.Despawn(skin);
  Play(1);
  EXPECT_EQ(reports, 0);
}

TEST_F(HeroViewTest, GetsUpForGoodThoughHisOutfitChangedAsHeFell) {
  const Engine::Entity hero = World.SingleEntity<C_HeroTag>();
  const auto request = [&](RespawnState state, float health) {
    World.At<C_HealthPoints>(hero).HealthPoints = health;
    World.Enable<C_Respawn>(hero);
    World.At<C_Respawn>(hero).RequestedState = state;
  };
  request(RespawnState::DespawnJustStarted, 0);
  Play(0.1);
  World.Single<C_Skins>().SelectedId = 1;
  Game.Changes.AppendChanges<C_Skins>(World.SingleEntity<C_Skins>());
  ASSERT_TRUE(Until([&] { return World.At<C_Respawn>(hero).CurrentState == RespawnState::Despawned; }));
  request(RespawnState::Placed, 1);
  Settle();
  EXPECT_EQ(World.At<C_Respawn>(hero).CurrentState, RespawnState::SpawnJustFinished);
}

}  // namespace
}  // namespace Varnholt::Client

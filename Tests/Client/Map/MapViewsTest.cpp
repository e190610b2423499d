#include "Tests/Client/Map/MapViewsTest.h"

#include "App/Client/Deposits/BuildDeposits.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "Engine/Records/Json.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"
#include "Tests/ProjectFile.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct HexViews : MapViewsTest {
  HexViews() {
    Content.Tiles.Biomes[0].Tiles[0].MaterialName = "Grass";
    Content.Config.HexViewConfig.HexAppearingAnimationDuration = 0.7f;
    AddHexViewBuilder(Game.Client.World);
    AddDepositViewBuilder(Game.Client.World);
    AddDepositViewSystems(Game.Client.World);
    Play(0.2);
  }

  Engine::SceneObject& GroundOf(const char* name) {
    return *Registry.MapView->ParentOf(MapViewKind::Hexes)
                .FindByPath(std::string(name) + "/DefaultGroundChildHexView/Ground");
  }
};

TEST_F(HexViews, RiseOutOfTheSeaAndGoBackToThePoolWithTheWorld) {
  EXPECT_TRUE(GroundOf("Hex_0_0").IsActiveInTree());
  EXPECT_FALSE(GroundOf("Hex_0_1").IsActive());

  int unlocks = 0;
  Game.Client.At<C_HexView>("Hex_0_1").View->Unlock(true, [&] { ++unlocks; });
  Play(0.1);
  EXPECT_LT(GroundOf("Hex_0_1").GetTransform().LocalPosition().y, 0);
  Settle();
  EXPECT_EQ(unlocks, 1);
  EXPECT_EQ(GroundOf("Hex_0_1").GetTransform().LocalPosition().y, 0);

  Played.reset();
  EXPECT_EQ(Registry.MapView->ParentOf(MapViewKind::Hexes).ChildCount(), 0u);
  EXPECT_EQ(Registry.MapView->ParentOf(MapViewKind::ResourceDeposits).ChildCount(), 0u);
}

struct AppearingHex : HexViews {
  AppearingHex() {
    World.Add<C_HexConfig>(Hex, {&Config, &Content.Tiles.Biomes[0].Tiles[0]});
    World.Add<C_LockableLockState_Locked>(Hex);
    Play(0.2);
    EXPECT_FALSE(World.Has<C_HexView>(Hex));
    World.Add<C_LockableShowState_Appearing>(Hex);
    Play(0.1);
    EXPECT_TRUE(World.Has<C_LockableShowState_Appearing>(Hex));
  }
  ~AppearingHex() override {
    EXPECT_FALSE(World.Has<C_LockableShowState_Appearing>(Hex));
    EXPECT_TRUE(World.Has<C_LockableShowState_Shown>(Hex));
    Played.reset();
  }

  HexConfig Config = SmallContent::Hex({3, 3});
  Engine::World& World = Game.Client.World;
  Engine::Entity Hex = World.Create("New");
};

TEST_F(AppearingHex, IsShownOnceItIsThere) {
  Settle();
}

TEST_F(AppearingHex, IsShownAtTheLatestWhenItIsUnlocked) {
  World.At<C_HexView>(Hex).View->Unlock(true, [] {});
}

struct DepositViews : HexViews {
  Engine::Entity Tree() { return Game.Client.World.SingleEntity<C_DepositView>(); }
  ResourceDepositViewBase& View() { return *Game.Client.World.At<C_DepositView>(Tree()).View; }
  void SetHealth(float health) {
    Game.Client.World.At<C_HealthPoints>(Tree()).HealthPoints = health;
    Settle();
  }
  int CountPieces() {
    int pieces = 0;
    for (const char* const piece : {"Foot", "Piece1", "Piece2", "Piece3"})
      pieces += View().Object().FindByPath(std::string("Mesh/") + piece)->IsActive();
    return pieces;
  }
  const Engine::Transform& Mesh() { return View().Object().FindByPath("Mesh")->GetTransform(); }
};

TEST_F(DepositViews, LosePiecesWithTheirHealthAndGrowBackAsGold) {
  const std::vector<std::pair<float, int>> piecesByHealth{{3, 4},    {2.9f, 4}, {2, 3},  {1.1f, 3}, {1, 2},
                                                          {0.1f, 2}, {0, 1},    {-5, 1}, {99, 4}};
  for (const auto& [health, pieces] : piecesByHealth) {
    SetHealth(health);
    EXPECT_EQ(CountPieces(), pieces) << health;
  }

  SetHealth(0);
  Game.Client.World.Enable<C_GoldDepositTag>(Tree());
  Game.Client.World.At<C_HealthPoints>(Tree()).HealthPoints = 3;
  Play(0.05);
  EXPECT_LT(Mesh().LocalScale().x, 0.5f);
  Settle();
  EXPECT_EQ(Mesh().LocalScale(), glm::vec3(1));
  const auto& materials = View().Object().FindByPath("Mesh/Piece1")->Find<Engine::Model>()->Materials();
  ASSERT_EQ(materials.size(), 1u);
  EXPECT_EQ(materials[0].Key, "Gold");
}

TEST_F(DepositViews, TurnToGlassWhileTheyHideTheHero) {
  Engine::World& world = Game.Client.World;
  AddGlassDeposits(world);
  const glm::vec3 tree = world.At<C_Transform>(Tree()).Position;
  const auto alphaWithHeroAt = [&](const glm::vec3& place) {
    world.At<C_Transform>(world.SingleEntity<C_HeroTag>()).Position = tree + place;
    Play(0.5);
    return View().Object().FindByPath("Mesh/Piece1")->Find<Engine::Model>()->Alpha();
  };
  const glm::vec3 up = Engine::Camera::Main()->Object().GetTransform().Forward() * glm::vec3(1, 0, 1);
  EXPECT_LT(alphaWithHeroAt(2.0f * up), 0.5f);
  EXPECT_EQ(alphaWithHeroAt(-2.0f * up), 1);
  EXPECT_EQ(alphaWithHeroAt(6.0f * up), 1);
}

TEST_F(DepositViews, ShakeWithEachBlowAndComeToRest) {
  Play(1);
  const glm::quat rest = Mesh().LocalRotation();
  for (size_t blow = 1; blow <= 3; ++blow) {
    View().OnHit();
    Play(0.15);
    EXPECT_NE(Mesh().LocalScale(), glm::vec3(1));
    EXPECT_EQ(View().Object().FindByPath("Impact")->ChildCount(), blow);
  }
  Settle();
  EXPECT_EQ(Mesh().LocalScale(), glm::vec3(1));
  EXPECT_NEAR(glm::dot(Mesh().LocalRotation(), rest), 1, 1e-5);
  EXPECT_EQ(View().Object().FindByPath("Impact")->ChildCount(), 0u);
}

TEST_F(HexViews, OfBoxesOpenAndVanishOnceTheyAreEmptyAndComeBack) {
  Resources.RequestResource("ResourceDeposit_StyleTokensBox", nullptr);
  Play(0.1);
  auto& box = *Resources.Spawn<ResourceDepositViewBase>("ResourceDeposit_StyleTokensBox", Registry.Object(),
                                                        &Game.Client.Services);
  box.SetAndBindData({}, false);
  box.SetStage(1);
  const Engine::SceneObject& lid = *box.Object().FindByPath("Mesh/Lid");
  const auto visibleShare = [&] { return lid.FindInTree<Engine::Model>()->VisibleShare(); };
  const glm::vec3 closed = lid.GetTransform().LocalAngles();
  box.OnHit();
  Settle();
  EXPECT_EQ(lid.GetTransform().LocalAngles(), closed);
  box.SetStage(0);
  Play(1);
  EXPECT_NE(lid.GetTransform().LocalAngles(), closed);
  EXPECT_EQ(visibleShare(), 1);
  Settle();
  EXPECT_EQ(visibleShare(), 0);
  box.Grow();
  box.SetStage(1);
  Settle();
  EXPECT_EQ(visibleShare(), 1);
  EXPECT_EQ(lid.GetTransform().LocalAngles(), closed);
  box.SetStage(0);
  Settle();
  EXPECT_EQ(visibleShare(), 0);
  Resources.Despawn(&box);
  EXPECT_EQ(visibleShare(), 1);
  EXPECT_EQ(lid.GetTransform().LocalAngles(), closed);
}

TEST_F(MapViewsTest, NumbersRiseAndAreGone) {
  LocalizationManager localization;
  StandardAnimationManager animations;
  Engine::ReadJsonFile(ProjectFile("Content/config/StandardAnimationTypesConfig.json"),
                       Content.Config.StandardAnimationTypesConfig);
  animations.Init(Content.Config.StandardAnimationTypesConfig);
  Game.Client.Services.Add(localization);
  Game.Client.Services.Add(animations);
  WorldPopupsManager popups;
  Game.Client.Services.AddInject(popups);

  popups.ShowWorldPopupWithDamage({1, 0, 0}, 12);
  popups.ShowWorldPopupForGatherResource({2, 0, 0}, ItemType::Wood, 3);
  popups.ShowWorldPopupForUncompletedItemAmount({3, 0, 0}, {.ItemType = ItemType::HeroLevel, .Amount = 5});
  EXPECT_THROW(popups.ShowWorldPopupForUncompletedItemAmount({}, {.ItemType = ItemType::Wood}),
               VarnholtException);

  const Engine::SceneObject& parent = Registry.MapView->ParentOf(MapViewKind::WorldPopups);
  std::vector<std::string> texts;
  parent.VisitTree<Engine::Text>([&](Engine::Text& text) { texts.push_back(text.GetText()); });
  EXPECT_THAT(texts, testing::ElementsAre("-12", "+3",
                                          localization.GetUILocalizedSmartString("popup_hero_level", {5})));
  Settle();
  EXPECT_EQ(parent.ChildCount(), 0u);

  popups.ShowWorldPopupWithDamage({1, 0, 0}, 12);
  popups.Reset();
  EXPECT_EQ(parent.ChildCount(), 0u);

  const glm::vec3 atTheRim = Engine::Camera::Main()->ToWorld({40, 900, 60});
  const std::string sentence = "Whoever sits at the fire gathers more, and sooner";
  popups.ShowWorldPopupWithCustomText(atTheRim, sentence, WorldPopupAnimationType::Prompt);
  Play(1);
  const Engine::Bounds seen = parent.FindInTree<Engine::Text>()->GetRect().OnScreen();
  const Engine::Bounds screen{{0, 0}, App.GetScreen().Size};
  EXPECT_EQ(seen.And(screen), seen);
}

}  // namespace
}  // namespace Varnholt::Client

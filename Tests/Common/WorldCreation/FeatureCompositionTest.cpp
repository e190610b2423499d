#include <gmock/gmock.h>

#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Components/Shops.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;

struct FeatureComposition : testing::Test {
  SmallContent Content;
};

TEST_F(FeatureComposition, ANewPlayerWearsTheDefaultSkin) {
  Content.Config.SkinsConfig.DefaultSkinId = 4;
  TestGame game(Content);
  game.Step();
  for (TestWorld* const side : {&game.Server, &game.Client}) {
    EXPECT_THAT(side->At<C_Skins>("Skins").Ids, ElementsAre(4));
    EXPECT_EQ(side->At<C_Skins>("Skins").SelectedId, 4);
  }
}

TEST_F(FeatureComposition, WhoWoreASkinThatIsNoMoreWearsTheDefaultOne) {
  Content.Config.SkinsConfig.Configs = {{.Id = 1}, {.Id = 2}};
  Content.Config.SkinsConfig.DefaultSkinId = 1;
  TestGame game(Content);
  game.Save.SkinsSerializable.Skins = {1, 77};
  game.Save.SkinsSerializable.Selected = 77;
  game.Step();
  const C_Skins& skins = game.Client.At<C_Skins>("Skins");
  EXPECT_EQ(skins.SelectedId, 1);
  EXPECT_THAT(skins.Ids, ElementsAre(1, 77));
}

TEST_F(FeatureComposition, AFreeGearChestWaitsForItsTimer) {
  Content.Config.ShopConfig.GearChestsConfig.Chests = {{.Id = 1, .FreeTimerSeconds = 3600}};
  struct Case {
    std::optional<double> StartedHoursAgo;
    float Left;
    bool IsReady;
  };
  for (const Case& c :
       std::vector<Case>{{std::nullopt, 3600, false}, {0.5, 1800, false}, {2, 0, true}, {1e9, 0, true}}) {
    TestGame game(Content);
    if (c.StartedHoursAgo) {
      const Engine::DateTime start = game.Clock.UtcNow() - Engine::TimeSpan::FromHours(*c.StartedHoursAgo);
      game.Save.GearChestsSerializable = {{.StartTime = start, .ConfigId = 1}};
    }
    game.Step(0);
    EXPECT_FLOAT_EQ(game.Client.At<C_Cooldown>("GearChest 1").TimeLeftInSeconds, c.Left);
    EXPECT_EQ(game.Client.World.Single<C_GearChestState>().HasReadyFree, c.IsReady);
  }
}

TEST_F(FeatureComposition, DailyDealsRememberOnlyAnAdThatIsStillToCome) {
  for (const bool isToCome : {true, false}) {
    TestGame game(Content);
    const Engine::DateTime adTime = game.Clock.UtcNow().AddSeconds(isToCome ? 10 : -10);
    game.Save.ShopDailyDealsSerializable.AdsViewTime = adTime;
    game.Step(0);
    EXPECT_EQ(game.Server.World.Single<C_ShopDailyDeals>().AdsViewTime,
              isToCome ? adTime : Engine::DateTime());
  }
}

TEST_F(FeatureComposition, AnOfferObjectIsThereWhileItsOfferRuns) {
  Content.Config.ShopConfig.Offers = {{.InternalId = "gold", .DurationInHours = 1}};
  Content.Config.GameObjectConfigs.OfferObjects = {{}};
  Content.Map.OfferObjects = {{}};
  Content.Map.OfferObjects[0].OfferId = "gold";
  for (const OfferStatusType status :
       {OfferStatusType::WaitingForStart, OfferStatusType::InProgress, OfferStatusType::Finished}) {
    TestGame game(Content);
    game.Save.OffersSerializable = {{.InternalId = "gold", .Status = status}};
    game.Step();
    Engine::World& world = game.Client.World;
    const Engine::Entity object = game.Client.Find("OfferObject_None_0_0");
    const bool runs = status == OfferStatusType::InProgress;
    EXPECT_EQ(world.IsEnabled<C_IsOfferActive>(object), runs);
    EXPECT_EQ(world.IsEnabled<CS_InteractableColliders>(object), runs);
    EXPECT_EQ(bool(world.TrySingleEntity<C_OfferTag>()), status != OfferStatusType::Finished);
  }
}

TEST_F(FeatureComposition, AdsComeBackAfterTheirPeriod) {
  Content.Config.AdsConfig = {.AdsLimit = 10, .AdsLimitUpdatePeriodInMinutes = 60};
  TestGame game(Content);
  game.Save.Ads = {.ObjectId = Engine::ObjectId::Make(game.Clock.UtcNow()),
                   .CurrentAdsLimit = 2,
                   .AdsLimitRestoreTimerStart = game.Clock.UtcNow() - Engine::TimeSpan::FromMinutes(10)};
  game.Step(0);
  EXPECT_EQ(game.Client.At<C_AdsCurrentLimit>("Ads").Limit, 2);
  const C_Cooldown& cooldown = game.Client.At<C_Cooldown>("Ads");
  EXPECT_FLOAT_EQ(cooldown.TimeLeftInSeconds, 50 * 60);
  EXPECT_EQ(cooldown.StartTime, game.Clock.UtcNow());
}

TEST_F(FeatureComposition, ARaidGoesOnUnlessItsPlanetIsGone) {
  Content.Config.FeaturesConfig.RaidsConfig.Planets = {
      {.PlanetId = "moon", .Levels = {{.MinHeroLevel = 1, .MaxHeroLevel = 5}, {.GlobalIdx = 1}}}};
  struct Case {
    std::string Planet;
    RaidState Status;
    int Level;
    bool IsRestored;
  };
  for (const Case& c : std::vector<Case>{{"moon", RaidState::InProgress, 1, true},
                                         {"moon", RaidState::Finished, 0, false},
                                         {"sun", RaidState::InProgress, 0, false}}) {
    TestGame game(Content);
    game.Save.RaidsSerializable = {
        .LevelLocator = RaidLevelLocator{c.Planet, 1, 1}, .Status = c.Status, .RaidStartType = 2};
    game.Step();
    EXPECT_EQ(game.Server.At<C_RaidLevelConfig>("Raids").Locator.Idx, c.Level);
    EXPECT_EQ(game.Server.World.Has<C_RaidStart>(game.Server.Find("Raids")), c.IsRestored);
    EXPECT_FALSE(game.Client.World.Has<C_RaidStart>(game.Client.Find("Raids")));
  }
}

}  // namespace
}  // namespace Varnholt::Common

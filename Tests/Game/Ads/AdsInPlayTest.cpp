#include <gmock/gmock.h>

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Ads/InterstitialTimerView.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/ResourcePurchases/PurchaseRequests.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Ui/Button.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

class AdsInPlayTest : public testing::Test {
 protected:
  AdsInPlayTest() : _game(_folder.Path()) {
    // So often they come here, whatever the design data say by now.
    InterstitialsConfig& ads = _game.Design().InterstitialsConfig;
    ads.InterstitialDynamicPartConfigsList = {{0, 300}, {30, 240}};
    ads.SessionNumber = 2;
    EXPECT_TRUE(_game.Play());
  }

  void Give(const ItemAmount& item) {
    ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(Server::Transaction::Gain(item));
    _game.Wait(0.5);
  }
  // Gives a token, as a quest would.
  void Give(const std::string& token) { Give({ItemType::Token, TokenRegistry::GetIntToken(token)}); }
  bool Has(const std::string& token) {
    return GetHeroInventory(*_game.Client()).HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(token));
  }
  // The first scene is over.
  void WaitUntilHeWalks() {
    const auto& input = ManagerFactory::Get<Client::InputManager>();
    ASSERT_TRUE(_game.Until([&] { return input.GetJoystick()->IsAvailable(); }));
  }
  bool CanPress(const std::string& button) {
    return _game.App.GetInterface().FindElement(button).Find<Engine::Button>()->CanAct();
  }
  size_t Shown() { return _game.App.GetServiceCalls().Log()->Lines("AdMediation.Show").size(); }

  Engine::TemporaryFolder _folder;
  GameRun _game;
};

TEST_F(AdsInPlayTest, ComeByThemselvesUntilThePlayerPaysForSilence) {
  _game.Wait(400);
  EXPECT_EQ(Shown(), 0u) << "only with their token";
  Give("interstitials_enabled");
  _game.Wait(290);
  EXPECT_EQ(Shown(), 0u);
  // No ad comes while the player reads.
  _game.Tap("MenuPanel/Settings");
  _game.Wait(30);
  EXPECT_EQ(Shown(), 0u);
  _game.Tap("SettingsPopup/Close");
  _game.Wait(60);
  EXPECT_EQ(Shown(), 1u);
  EXPECT_TRUE(Has("first_interstitial"));
  _game.Wait(200);
  ManagerFactory::Get<Client::ClientAdsManager>().ShowRewardedAds("test", {});
  _game.Wait(290);
  EXPECT_EQ(Shown(), 2u) << "he has just watched one that he wanted";
  _game.Wait(60);
  EXPECT_EQ(Shown(), 3u);

  Give("banner_enabled");
  _game.Wait(5);
  EXPECT_GT(_game.App.GetServices().AdMediation->BannerHeight(), 0);
  EXPECT_FALSE(_game.App.GetInterface().HitsAt({20, 20}).empty()) << "what misses the ad must not steer";
  Give("offer_no_ads_trigger");
  EXPECT_EQ(_game.App.GetServices().AdMediation->BannerHeight(), 0);
  _game.Wait(700);
  EXPECT_EQ(Shown(), 3u);
}

TEST_F(AdsInPlayTest, ComeNoSoonerAfterThePhoneHasSlept) {
  // From the third start on, who plays long on one day sees them more often.
  for (int start = 0; start < 2; ++start)
    ManagerFactory::Get<Client::LocalStatisticManager>().Init(
        ManagerFactory::Get<Client::ClientSaveManager>());
  const auto sleep = [this] {
    _game.App.SetFocused(false);
    _game.App.SetPaused(true);
    _game.App.RunFrame(8 * 3600);
    _game.App.SetPaused(false);
    _game.App.SetFocused(true);
  };
  WaitUntilHeWalks();
  sleep();
  Give("interstitials_enabled");
  _game.Wait(200);
  sleep();
  _game.Wait(90);
  EXPECT_EQ(Shown(), 0u);
  _game.Wait(12);
  EXPECT_EQ(Shown(), 1u);
  // While the ad is on the screen.
  sleep();
  _game.Wait(290);
  EXPECT_EQ(Shown(), 1u);
  _game.Wait(20);
  EXPECT_EQ(Shown(), 2u);
}

TEST_F(AdsInPlayTest, OneThatNeverBeginsIsFollowedByTheNextInItsTime) {
  Give("interstitials_enabled");
  WaitUntilHeWalks();
  _game.Set("AdMediation.Display", Engine::ServiceEnding::Kind::Waiting);
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  _game.Wait(600);
  EXPECT_EQ(Shown(), 1u);
  _game.Wait(60);
  EXPECT_EQ(Shown(), 2u);
  _game.Wait(300);
  EXPECT_EQ(Shown(), 3u);
}

TEST_F(AdsInPlayTest, BringWhatTheirButtonSaid) {
  WaitUntilHeWalks();
  Engine::World& client = *_game.Client();
  Engine::Entity workbench;
  for (auto [entity] : client.Query<>().With<C_WorkbenchTag>()) workbench = entity;
  client.Add<C_LockableShowState_Shown>(workbench);
  const ItemAmount& offered = client.At<C_ResourcePurchasing>(workbench).PurchaseByAds;
  ItemAmount said;
  const Engine::Subscription button = ManagerFactory::Get<ChangesManager>().Subscribe<C_ResourcePurchasing>(
      workbench, [&] { said = offered; });
  _game.Wait(0.1);
  const ItemAmount promised = said;
  ASSERT_GT(promised.Amount, 0);
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  Client::RequestPurchaseResource(client, workbench, false);
  // The hero gathers behind the ad until he lacks nothing any more.
  ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
      Server::Transaction::Gain({promised.ItemType, 1000}));
  ASSERT_TRUE(_game.Until([&] { return offered != promised; }, 1));
  EXPECT_EQ(said, offered) << "a tap in the next frame is for what the button says";
  const int owned = GetHeroInventory(client).GetItemAmount(promised.ItemType);
  _game.App.GetServiceCalls().End("AdMediation.Show", {});
  _game.Wait(0.5);
  EXPECT_EQ(GetHeroInventory(client).GetItemAmount(promised.ItemType), owned + promised.Amount);
}

TEST_F(AdsInPlayTest, OneThatIsLateStillBringsWhatTheHeroHasPaidForMeanwhile) {
  // Some chests there vanish when they are opened, the others rest.
  ASSERT_TRUE(_game.Travel("planet03", "start"));
  WaitUntilHeWalks();
  Give({ItemType::Skipit, 50});
  Engine::World& client = *_game.Client();
  _game.Set("AdMediation.Display", Engine::ServiceEnding::Kind::Waiting);
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  double secondsBetween = 0;
  for (auto [chest, offer] : client.Query<const C_ResourcePurchasing>().With<C_ChestTag>()) {
    const ItemAmount promised = offer.PurchaseByAds;
    const int owned = GetHeroInventory(client).GetItemAmount(promised.ItemType);
    Client::RequestPurchaseResource(client, chest, false);
    _game.Wait(20);
    Client::RequestPurchaseResource(client, chest, true);
    _game.Wait(secondsBetween);
    EXPECT_TRUE(_game.App.GetServiceCalls().End("AdMediation.Show", {}));
    _game.Wait(2);
    EXPECT_EQ(GetHeroInventory(client).GetItemAmount(promised.ItemType), owned + 2 * promised.Amount)
        << client.NameOf(chest) << ", " << secondsBetween << " s later";
    secondsBetween = 1 - secondsBetween;
  }
}

TEST_F(AdsInPlayTest, ARewardWaitsUntilAMapIsPlayed) {
  _game.Wait(5);
  std::vector<bool> rewards;
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  ManagerFactory::Get<Client::ClientAdsManager>().ShowRewardedAds(
      "test", [&] { rewards.push_back(_game.Client() != nullptr); });
  ManagerFactory::Get<Client::TeleportationManager>().Teleport(
      {"cave01", ObjectType::SpawnPoint, "entrance"});
  ASSERT_TRUE(_game.Until([this] { return !_game.Client(); }));
  EXPECT_TRUE(_game.App.GetServiceCalls().End("AdMediation.Show", {}));
  ASSERT_TRUE(_game.Play());
  _game.Wait(0.5);
  EXPECT_THAT(rewards, testing::ElementsAre(true));
}

TEST_F(AdsInPlayTest, NoneComesByItselfInAFight) {
  Give("interstitials_enabled");
  ASSERT_TRUE(_game.Travel("raid01", "landing"));
  Engine::World& client = *_game.Client();
  client.Single<C_InterstitialsTimer>().StartTime = {};
  const auto hunt = [&client] {
    for (auto [monster, state] : client.Query<C_UnitState>().With<C_MonsterTag>())
      state.State = UnitState::Watching;
    return false;
  };
  _game.Until(hunt, 1);
  EXPECT_EQ(Shown(), 0u);
  const auto* const timer = ManagerFactory::Get<Client::UIManager>().Find<Client::InterstitialTimerView>();
  EXPECT_FALSE(timer->Object().Child(0).IsActive()) << "none is announced either";
}

TEST_F(AdsInPlayTest, NoneComesByItselfWhileTheHeroFalls) {
  Give("interstitials_enabled");
  WaitUntilHeWalks();
  Engine::World& client = *_game.Client();
  Client::DamageHero(client, EntityRegistry::GodEntityId, {}, 1e6f, DamageSourceType::Obstacle);
  _game.Wait(0.1);
  ASSERT_FALSE(client.IsEnabled<C_IsAlive>(client.SingleEntity<C_HeroTag>()));
  const auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  EXPECT_TRUE(_game.Until([&] {
    client.Single<C_InterstitialsTimer>().StartTime = {};
    return windows.IsOpened<Client::RevivePopup>();
  }));
  EXPECT_EQ(Shown(), 0u);
}

TEST_F(AdsInPlayTest, WhomOneRevivesIsSafeUntilItHasGoneAndAMomentLonger) {
  WaitUntilHeWalks();
  Engine::World& client = *_game.Client();
  const Engine::Entity hero = client.SingleEntity<C_HeroTag>();
  const auto hurt = [&](float damage) {
    Client::DamageHero(client, EntityRegistry::GodEntityId, {}, damage, DamageSourceType::Obstacle);
  };
  hurt(1e6f);
  const auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  ASSERT_TRUE(_game.Until([&] { return windows.IsOpened<Client::RevivePopup>(); }));
  _game.Wait(1);
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  _game.Tap("RevivePopup/Here/Watch");
  _game.Wait(1);
  EXPECT_FALSE(CanPress("RevivePopup/Here/Pay")) << "for what the ad brings";
  // The reward comes while the ad still has something to say.
  _game.App.GetServices().AdMediation->RewardReceived.Publish({"Reward", 1});
  _game.Wait(10);
  const float health = client.At<C_HealthPoints>(hero).HealthPoints;
  ASSERT_GT(health, 0);
  hurt(1);
  EXPECT_EQ(client.At<C_HealthPoints>(hero).HealthPoints, health);
  _game.App.GetServiceCalls().End("AdMediation.Show", {});
  _game.Wait(1);
  EXPECT_TRUE(client.IsEnabled<C_IsBusy>(hero));
  _game.Wait(5);
  EXPECT_FALSE(client.IsEnabled<C_IsBusy>(hero));
}

TEST_F(AdsInPlayTest, OneWhoseEndIsNeverToldHoldsNobody) {
  WaitUntilHeWalks();
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  ManagerFactory::Get<Client::ClientAdsManager>().ShowRewardedAds("test", {});
  _game.Wait(2);
  EXPECT_FALSE(ManagerFactory::Get<Client::InputManager>().GetJoystick()->IsAvailable());
  const Engine::PlayedGame& played = _game.App.GetPlayedGame();
  _game.App.GetTouches().Press(0, played.JoystickPlace());
  _game.Frame();
  _game.App.GetTouches().Move(0, played.JoystickPlace() + glm::vec2(0, played.JoystickReach()));
  _game.Wait(0.1);
  EXPECT_EQ(ManagerFactory::Get<Client::InputManager>().GetInput(), glm::vec2(0, 1));
}

TEST_F(AdsInPlayTest, NoWindowOfARaidWaitsForThem) {
  ASSERT_TRUE(_game.Travel("raid01", "landing"));
  _game.Wait(3);
  auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::RaidBonusesPopup>();
  _game.Wait(1);
  _game.Tap("Bonuses/1/Get");
  _game.Wait(1);
  _game.Set("AdMediation.Display", Engine::ServiceEnding::Kind::Waiting);
  _game.Set("AdMediation.Show", Engine::ServiceEnding::Kind::Waiting);
  _game.Tap("RaidBonusPurchasePopup/Watch");
  _game.Wait(1);
  EXPECT_FALSE(CanPress("RaidBonusPurchasePopup/Pay")) << "for what the ad brings";
  _game.Tap("RaidBonusPurchasePopup/Close");
  _game.Wait(1);
  EXPECT_FALSE(windows.IsOpened<Client::RaidBonusPurchasePopup>());
  EXPECT_TRUE(_game.App.GetServiceCalls().End("AdMediation.Show", {}));
  _game.Wait(1);
  EXPECT_TRUE(_game.App.GetInterface().FindElement("Bonuses/1/Activated").IsActive());
  windows.Close<Client::RaidBonusesPopup>();

  windows.Open<Client::RaidFailPopup>();
  _game.Wait(1);
  _game.Tap("RaidFailPopup/Watch");
  _game.Wait(1);
  EXPECT_EQ(Shown(), 2u);
  _game.Tap("RaidFailPopup/Exit");
  _game.Wait(1);
  EXPECT_FALSE(windows.IsOpened<Client::RaidFailPopup>());
}

TEST_F(AdsInPlayTest, TheBannerGoesWhenThePlayerBeginsAnew) {
  Give("banner_enabled");
  _game.Wait(5);
  EXPECT_GT(_game.App.GetServices().AdMediation->BannerHeight(), 0);
  ManagerFactory::Get<Client::ClientGameManager>().RequestPrepareToTimeRift();
  ASSERT_TRUE(_game.Until([this] { return !_game.Client(); }));
  ASSERT_TRUE(_game.Play());
  _game.Wait(0.5);
  EXPECT_EQ(_game.App.GetServices().AdMediation->BannerHeight(), 0);
}

TEST_F(AdsInPlayTest, TheGameAsksForARatingOnce) {
  Give("first_map_complete");
  ASSERT_TRUE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::RateUsPopup>());
  _game.Wait(1);
  _game.App.Info().OperatingSystem = "macOS 14.5";
  std::string opened;
  _game.App.GetLinks().SetOpener([&](const std::string& link) { opened = link; });
  _game.Tap("RateUsPopup/Panel/Stars/4");
  _game.Tap("RateUsPopup/Panel/Rate");
  _game.Wait(1);
  EXPECT_TRUE(Has("rate_us_done_token"));
  EXPECT_EQ(opened,
            ManagerFactory::Get<ConfigManager>().GetFillableConfig<ApplicationVersionConfig>()->AppleAppURL);
  EXPECT_FALSE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::RateUsPopup>());

  ManagerFactory::Get<Client::ClientGameManager>().RequestPrepareToTimeRift();
  ASSERT_TRUE(_game.Until([this] { return !_game.Client(); }));
  ASSERT_TRUE(_game.Play());
  Give("first_map_complete");
  EXPECT_FALSE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::RateUsPopup>());
}

}  // namespace
}  // namespace Varnholt

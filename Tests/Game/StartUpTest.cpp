#include <gmock/gmock.h>

#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DesignData.h"
#include "Configs/GameConfig.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

using Engine::ServiceEnding;
using Kind = Engine::ServiceEnding::Kind;
using testing::ElementsAre;

class StartUp : public testing::Test {
 protected:
  // Names of the steps that the analytics have heard of.
  static std::vector<std::string> LoadingSteps(GameRun& run) {
    std::vector<std::string> steps;
    for (const std::string& line : run.App.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent")) {
      const size_t name = line.find("\"Loading");
      if (name != std::string::npos)
        steps.push_back(line.substr(name + 1, line.find('"', name + 1) - name - 1));
    }
    return steps;
  }
  static bool IsAsking() {
    return Common::ManagerFactory::Get<Client::UIManager>()
        .Windows.IsOpened<Client::WarningPopupWithConfirmation>();
  }

  Engine::TemporaryFolder Folder;
};

TEST_F(StartUp, TellsItsStepsInOrder) {
  GameRun run(Folder.Path());
  ASSERT_TRUE(run.Play());
  run.Wait(2);
  EXPECT_THAT(LoadingSteps(run),
              ElementsAre("LoadingScreenStarted", "Loading_ApplovinInit", "Loading_RemoteConfigFetchState",
                          "Loading_RemoteStorageConfigureState", "Loading_AfterFetchDataState",
                          "Loading_ServerPrepareWorld", "Loading_PrepareMapResourcesState",
                          "Loading_BuildGameDataState", "Loading_BuildMapState",
                          "Loading_InitializeWorkStateState", "LoadingScreenFinished"));
}

TEST_F(StartUp, EndsWhateverTheServicesDo) {
  for (const char* const operation :
       {"BackEnd.Check", "AdMediation.Start", "RemoteConfig.SetDefaults", "RemoteConfig.Fetch",
        "RemoteConfig.Activate", "Reachability.Request", "GamesSignIn.Authenticate", "GamesSignIn.ServerCode",
        "CloudSignIn.SignIn", "CloudFiles.Download"}) {
    for (const ServiceEnding& ending :
         {ServiceEnding{.How = Kind::Failure, .Text = "out of order"},
          ServiceEnding{.How = Kind::Success, .Seconds = 20}, ServiceEnding{.How = Kind::Waiting}}) {
      const Engine::TemporaryFolder folder;
      GameRun run(folder.Path());
      run.App.GetServiceCalls().Set(operation, ending);
      EXPECT_TRUE(run.Play()) << operation << " " << ending.Text;
      EXPECT_FALSE(IsAsking()) << operation;
    }
  }
}

TEST_F(StartUp, WaitsOnceForANetworkThatDoesNotAnswer) {
  const auto secondsToStart = [this](const std::vector<const char*>& silent) {
    GameRun run(Folder.Path());
    for (const char* const operation : silent) run.Set(operation, Kind::Waiting);
    EXPECT_TRUE(run.Play());
    return run.App.GetClock().SecondsSinceStart();
  };
  const std::vector<const char*> all{"AdMediation.Start", "RemoteConfig.Fetch", "GamesSignIn.Authenticate",
                                     "CloudSignIn.SignIn", "CloudFiles.Download"};
  double longest = 0;
  for (const char* const operation : all) longest = std::max(longest, secondsToStart({operation}));
  EXPECT_LT(longest, 15) << "Nobody waits so long for a service that does not answer.";
  EXPECT_LT(secondsToStart(all), longest + 1) << "The player waits for one service after the other.";
}

TEST_F(StartUp, WaitsForTheInternetWhereTheGameNeedsIt) {
  GameRun run(Folder.Path());
  run.App.Info().IsOnline = false;
  // The language takes a second to come, and the check follows.
  run.App.GetAssets().Simulation().BytesPerKey = 1'000'000;
  run.Design().InternetConfig.PlayWithoutInternet = false;
  ASSERT_TRUE(run.Until(IsAsking));
  run.Wait(1);
  run.Tap("WarningPopupWithConfirmation/First");
  ASSERT_TRUE(run.Until(IsAsking));
  EXPECT_FALSE(run.Client());
  run.App.Info().IsOnline = true;
  // From here on downloads take no time, however many assets the map has by now.
  run.App.GetAssets().Simulation().BytesPerKey = 0;
  run.Wait(1);
  run.Tap("WarningPopupWithConfirmation/First");
  // The map takes longer to load.
  EXPECT_TRUE(run.Play(180));
}

TEST_F(StartUp, TakesWhatItCanReadOfTheValuesFromAfar) {
  Folder.Write("values.json", R"({
    "MinVersion": "no json", "Interstitial": {"TimeSettings": 7}, "Vibration": {"isOn": true},
    "InternetConfig": {"CanPlayWithoutInternet": true, "InternetTimeoutTimeInSeconds": 17, "GroupName": 2},
    "Unknown": 1
  })");
  GameRun run(Folder.Path());
  run.App.Info().RemoteConfig = Folder.Path() / "values.json";
  ASSERT_TRUE(run.Play());
  const Common::GameConfig& config = Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
  EXPECT_EQ(config.InternetConfig.InternetTimeoutTimeInSeconds, 17);
  EXPECT_FALSE(config.InternetConfig.ReachabilityAddresses.empty());
}

TEST_F(StartUp, ChangesNothingForValuesThatMakeNoSense) {
  std::string wrong = "7";
  for (int i = 0; i < 40'000; ++i) wrong += ",7";
  const struct {
    std::string Ads, Internet;
  } values[] = {
      {R"({"TimeSettings": [)" + wrong + "]}", "null"},
      {R"({"isOn": true, "TimeSettings": [{"StartTimeInMinutes": 0}]})",
       R"({"CanPlayWithoutInternet": false, "InternetTimeoutTimeInSeconds": "soon"})"},
      {R"({"isOn": true, "TimeSettingsByCampaign": {"default": [{"StartTimeInMinutes": 5}]}})", "7"}};
  for (const auto& [ads, internet] : values) {
    Folder.Write("values.json", R"({"Interstitial": )" + ads + R"(, "InternetConfig": )" + internet + "}");
    GameRun run(Folder.Path());
    run.App.Info().RemoteConfig = Folder.Path() / "values.json";
    ASSERT_TRUE(run.Play());
    const Common::GameConfig& config = Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
    EXPECT_TRUE(config.InternetConfig.PlayWithoutInternet);
    EXPECT_FALSE(config.InterstitialsConfig.WasChanged);
  }
}

TEST_F(StartUp, AsksNothingOfNumbersFromAfarThatDoNotCount) {
  Folder.Write("values.json", R"({
    "Interstitial": {"isOn": false, "TimeSettings": [{"StartTimeInMinutes": 0}]},
    "InternetConfig": {"CanPlayWithoutInternet": true, "InternetTimeoutTimeInSeconds": 0}
  })");
  GameRun run(Folder.Path());
  run.App.Info().RemoteConfig = Folder.Path() / "values.json";
  ASSERT_TRUE(run.Play());
  const Common::GameConfig& config = Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
  EXPECT_FALSE(config.InterstitialsConfig.CanBeShown);
  EXPECT_EQ(config.InternetConfig.InternetTimeoutTimeInSeconds, 0);
}

TEST_F(StartUp, RemembersThePacingOfAdsOnlyFromAfar) {
  const auto cooldown = [](GameRun& run) {
    const auto& parts =
        run.Client()->Single<Common::C_InterstitialConfig>().Config->InterstitialDynamicPartConfigsList;
    return parts.at(0).CooldownInSeconds;
  };
  {
    GameRun run(Folder.Path());
    ASSERT_TRUE(run.Play());
  }
  {
    GameRun updated(Folder.Path(), 1);
    updated.Design().InterstitialsConfig.InterstitialDynamicPartConfigsList = {{0, 11}};
    ASSERT_TRUE(updated.Play());
    EXPECT_EQ(cooldown(updated), 11) << "an update of the game";
  }
  Folder.Write(
      "values.json",
      R"({"Interstitial": {"isOn": true, "TimeSettings": [{"StartTimeInMinutes": 0, "CooldownInSeconds": 22}],
    "TimeSettingsByCampaign": {"cnfg7": [{"StartTimeInMinutes": 0, "CooldownInSeconds": 33}]}}})");
  {
    GameRun online(Folder.Path(), 2);
    online.App.Info().RemoteConfig = Folder.Path() / "values.json";
    ASSERT_TRUE(online.Play());
    EXPECT_EQ(cooldown(online), 22);
    EXPECT_TRUE(online.App.GetServiceCalls().End("Attribution.Campaign", {.Text = "summer_cnfg7_a"}));
    online.Wait(1);
    EXPECT_EQ(cooldown(online), 33) << "the campaign became known during play";
  }
  Folder.Write("values.json",
               R"({"Interstitial": {"isOn": false, "TimeSettings": [{"StartTimeInMinutes": 0}]}})");
  {
    GameRun without(Folder.Path(), 3);
    without.App.Info().RemoteConfig = Folder.Path() / "values.json";
    ASSERT_TRUE(without.Play());
    EXPECT_FALSE(without.Client()->Single<Common::C_InterstitialConfig>().Config->CanBeShown);
  }
  GameRun offline(Folder.Path(), 4);
  ASSERT_TRUE(offline.Play());
  EXPECT_EQ(cooldown(offline), 33);
}

TEST_F(StartUp, RefusesAVersionThatIsTooOld) {
  Folder.Write("values.json", R"({"MinVersion": {"minv": 99}})");
  GameRun run(Folder.Path());
  run.App.Info().RemoteConfig = Folder.Path() / "values.json";
  ASSERT_TRUE(run.Until(IsAsking));
  run.Wait(1);
  run.Tap("WarningPopupWithConfirmation/First");
  EXPECT_FALSE(run.Play(20));
  EXPECT_TRUE(IsAsking());
}

}  // namespace
}  // namespace Varnholt

#include "ThirdPartyIntegration/Ads/AdsController.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include "App/Client/Ads/AdMediationManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

using testing::ElementsAre;
using Kind = Engine::ServiceEnding::Kind;

class AdsControllerTest : public testing::Test {
 protected:
  AdsControllerTest() { _ads.Init(*_application.GetServices().AdMediation, {}, "device"); }
  ~AdsControllerTest() override { Common::ManagerFactory::Instance().Clear(); }

  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.1) _application.RunFrame(0.1);
  }
  void Touch() {
    _application.GetTouches().Press(0, {50, 50});
    _application.GetTouches().Release(0, {50, 50});
    Pass(0.2);
  }
  AdsController::ShowCallback Note() {
    return [this](const AdsShowCallbackData& data) {
      _answers.push_back(std::string(data.IsSuccess ? "watched" : "not watched") +
                         (data.RewardData ? ", reward" : "") + (data.ErrorData.empty() ? "" : ", error"));
    };
  }
  bool IsSilent() { return _application.GetMixer().VolumeOf("Sounds") == 0; }
  size_t Loads() { return _application.GetServiceCalls().Log()->Lines("AdMediation.Load").size(); }

  Engine::Application _application;
  AdsController _ads;
  std::vector<std::string> _answers;
};

TEST_F(AdsControllerTest, AnswersOnceForEachAdAndLoadsTheNext) {
  EXPECT_FALSE(_ads.ShowInterstitialAd("map", Note()));
  EXPECT_FALSE(_ads.ShowRewardedAd("chest", Note()));
  EXPECT_THAT(_answers, ElementsAre("not watched, error"));
  Pass(30);
  EXPECT_TRUE(Common::ManagerFactory::Get<AdMediationManager>().IsInitialized.Get());

  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  EXPECT_FALSE(_ads.ShowInterstitialAd("map", Note()));
  Pass(60);
  EXPECT_TRUE(_ads.ShowInterstitialAd("map", Note()));
  Pass(60);
  EXPECT_THAT(_answers, ElementsAre("not watched, error", "watched, reward", "watched"));

  _application.GetServiceCalls().Set("AdMediation.Show", {.How = Kind::Cancelled});
  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  Pass(60);
  _application.GetServiceCalls().Set("AdMediation.Show", {.How = Kind::Failure});
  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  Pass(60);
  EXPECT_EQ(_answers[3], "not watched");
  EXPECT_EQ(_answers[4], "not watched, error");
  EXPECT_FALSE(IsSilent());
}

TEST_F(AdsControllerTest, GivesUpOnlyAnAdThatNeverBegins) {
  Pass(30);
  _application.GetServiceCalls().Set("AdMediation.Show", {.How = Kind::Waiting});
  EXPECT_TRUE(_ads.ShowInterstitialAd("map", Note()));
  Pass(600);
  EXPECT_TRUE(_ads.IsShowing()) << "the player looks at the store";
  EXPECT_TRUE(IsSilent());
  _application.GetServiceCalls().End("AdMediation.Show", {});
  Pass(1);
  EXPECT_THAT(std::exchange(_answers, {}), ElementsAre("watched"));
  EXPECT_FALSE(IsSilent());

  // An ad with a window of its own: the game gets no frames, and then hears of everything at once.
  _application.GetServiceCalls().Set("AdMediation.Display", {.How = Kind::Waiting});
  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  _application.RunFrame(30);
  _application.GetServiceCalls().End("AdMediation.Display", {});
  _application.GetServiceCalls().End("AdMediation.Show", {});
  Pass(1);
  EXPECT_THAT(std::exchange(_answers, {}), ElementsAre("watched, reward"));

  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  Pass(10);
  EXPECT_FALSE(IsSilent());
  Pass(60);
  EXPECT_FALSE(_ads.IsShowing());
  _application.GetServiceCalls().End("AdMediation.Show", {});
  Pass(1);
  EXPECT_THAT(_answers, ElementsAre("not watched, error", "watched, reward"))
      << "whoever waited has earned it";
}

TEST_F(AdsControllerTest, ATouchShowsThatAnAdHasGone) {
  Pass(30);
  _application.GetServiceCalls().Set("AdMediation.Show", {.How = Kind::Waiting});
  EXPECT_TRUE(_ads.ShowInterstitialAd("map", Note()));
  Touch();
  Pass(2);
  EXPECT_TRUE(IsSilent()) << "the ad came after the touch";
  EXPECT_THAT(_answers, ElementsAre());
  Touch();
  EXPECT_FALSE(IsSilent());
  EXPECT_FALSE(_ads.IsShowing());
  EXPECT_THAT(std::exchange(_answers, {}), ElementsAre("watched"));

  // The service does not believe it.
  EXPECT_TRUE(_ads.ShowInterstitialAd("map", Note()));
  Pass(2);
  EXPECT_THAT(std::exchange(_answers, {}), ElementsAre("watched")) << "or the next one would come at once";
  _application.GetServiceCalls().End("AdMediation.Show", {});
  Pass(2);
  EXPECT_THAT(_answers, ElementsAre());
  EXPECT_TRUE(_ads.ShowInterstitialAd("map", Note()));
}

TEST_F(AdsControllerTest, WhatIsToldLateCountsForItsOwnAd) {
  struct Ads final : Engine::AdMediation {
    void Start(const std::string&, const std::string&) override {}
    void Load(const Engine::AdUnit&) override {}
    bool IsReady(const Engine::AdUnit&) const override { return true; }
    void Show(const Engine::AdUnit&, const std::string&) override {}
    void CreateBanner(const Engine::AdBanner&) override {}
    void ShowBanner() override {}
    void HideBanner() override {}
    float BannerHeight() const override { return 0; }
  };
  const std::vector<std::pair<std::string, std::string>> stories{
      {"ask begin reward end", "rest 1 play"},
      {"ask begin touch reward end", "rest play 1"},
      {"ask begin touch ask reward end begin end", "rest play rest 1 play"},
      {"ask begin touch ask end begin reward end", "rest play rest 2 play"},
      {"ask begin touch ask begin reward end", "rest play rest 2 play"},
      {"ask begin touch ask fail reward end", "rest play rest play 1"},
      {"ask wait ask fail begin reward end", "rest play rest play rest 1 play"},
      {"ask wait break begin reward end", "rest play rest 1 play"},
      {"ask wait break begin break-fail reward end", "rest play rest 1 play"},
      {"break wait ask break-fail begin reward end", "rest play rest 1 play"},
      {"break wait ask break-begin break-end begin reward end", "rest play rest play rest 1 play"},
  };
  for (const auto& [story, expected] : stories) {
    const Engine::AdUnit unit{AdsSettings().RewardedAdUnit, Engine::AdFormat::Rewarded};
    const Engine::AdUnit breakUnit{AdsSettings().InterstitialAdUnit, Engine::AdFormat::Interstitial};
    Ads service;
    AdsController ads;
    ads.Init(service, {}, "device");
    std::vector<std::string> heard;
    const Engine::Subscription pauses = Common::ManagerFactory::Get<Common::PauseStatusManager>().Subscribe(
        [&, wasAd = false](const Common::PauseStatus& status) mutable {
          if (std::exchange(wasAd, status.AdsPause) != wasAd) heard.push_back(wasAd ? "rest" : "play");
        });
    int count = 0;
    const std::map<std::string, std::function<void()>> steps{
        {"ask",
         [&] {
           ads.ShowRewardedAd("chest", [&heard, number = ++count](const AdsShowCallbackData& data) {
             if (data.RewardData) heard.push_back(std::to_string(number));
           });
         }},
        {"begin", [&] { service.Displayed.Publish(unit); }},
        {"reward",
         [&] {
           service.RewardReceived.Publish({"Reward", 1});
         }},
        {"end", [&] { service.Hidden.Publish(unit); }},
        {"fail", [&] { service.DisplayFailed.Publish(unit, "Another ad is on the screen"); }},
        {"break", [&] { ads.ShowInterstitialAd("map", [](const AdsShowCallbackData&) {}); }},
        {"break-begin", [&] { service.Displayed.Publish(breakUnit); }},
        {"break-end", [&] { service.Hidden.Publish(breakUnit); }},
        {"break-fail", [&] { service.DisplayFailed.Publish(breakUnit, "No network"); }},
        {"touch", [&] { Touch(); }},
        {"wait", [&] { Pass(60); }},
    };
    std::istringstream words(story);
    for (std::string word; words >> word;) steps.at(word)();
    EXPECT_EQ(fmt::format("{}", fmt::join(heard, " ")), expected) << story;
  }
}

TEST_F(AdsControllerTest, ShowsTheBannerHoweverLateTheServiceIsReady) {
  _ads.ShowAdBanner();
  Pass(30);
  EXPECT_GT(_ads.GetAdBannerHeight(), 0);
}

TEST_F(AdsControllerTest, TriesFailedLoadsAgainWithoutHurry) {
  Pass(30);
  _application.GetServiceCalls().Set("AdMediation.Load", {.How = Kind::Failure, .Seconds = 0});
  _ads.ShowRewardedAd("chest", Note());
  const size_t before = Loads();
  _application.RunFrame(0.1);
  EXPECT_LE(Loads() - before, 1u);
  Pass(2);
  EXPECT_GT(Loads(), before + 1);
}

}  // namespace
}  // namespace Varnholt::Client

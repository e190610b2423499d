#include "ThirdPartyIntegration/Ads/AdsController.h"

#include <gmock/gmock.h>

#include "App/Client/Ads/AdMediationManager.h"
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

  _application.GetServiceCalls().Set("AdMediation.Display", {.How = Kind::Waiting});
  EXPECT_TRUE(_ads.ShowRewardedAd("chest", Note()));
  Pass(10);
  EXPECT_FALSE(IsSilent());
  Pass(10);
  EXPECT_FALSE(_ads.IsShowing());
  _application.GetServiceCalls().End("AdMediation.Show", {});
  Pass(1);
  EXPECT_THAT(_answers, ElementsAre("not watched, error", "watched, reward"))
      << "whoever waited has earned it";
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

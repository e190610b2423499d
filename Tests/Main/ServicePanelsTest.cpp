#include "Main/Panels/ServicePanels.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"

namespace Varnholt {
namespace {

using testing::ElementsAre;

class ServicePanelsTest : public testing::Test {
 protected:
  ServicePanelsTest() {
    _game.GetAssets().Get<Engine::Prefab>("ServicePanels")->Instantiate(_game.GetScene().Root());
    ServicePanels::AskThePlayer(_game.GetServiceCalls());
  }

  void Run(double seconds) {
    for (double time = 0; time < seconds; time += 0.1) _game.RunFrame(0.1);
  }
  void Tap(const std::string& path) {
    const glm::vec2 place = _game.GetInterface().FindTapPoint(path);
    _game.GetTouches().Press(0, place);
    Run(0.1);
    _game.GetTouches().Release(0, place);
    Run(0.5);
  }

  Engine::TemporaryFolder _folder;
  Engine::Application _game{{ProjectFile("Content"), _folder.Path()}};
};

TEST_F(ServicePanelsTest, AnAdIsWorthItsRewardOnceItWasWatched) {
  Engine::AdMediation& ads = *_game.GetServices().AdMediation;
  const Engine::AdUnit unit{"rewarded", Engine::AdFormat::Rewarded};
  std::vector<std::string> heard;
  Engine::Subscriptions listening;
  listening += ads.RewardReceived.Subscribe([&](const auto&) { heard.push_back("reward"); });
  listening += ads.Hidden.Subscribe([&](const auto&) { heard.push_back("hidden"); });
  ads.Start("key", "user");
  for (const double watched : {6, 2}) {
    ads.Load(unit);
    Run(2);
    ads.Show(unit, "Chest");
    Run(watched);
    Tap("Ad/Close");
  }
  EXPECT_THAT(heard, ElementsAre("reward", "hidden", "hidden"));
}

TEST_F(ServicePanelsTest, WhoTouchesAnAdStillSeesIt) {
  auto& ads = Common::ManagerFactory::Get<Client::AdsController>();
  ads.Init(*_game.GetServices().AdMediation, {}, "user");
  Run(2);
  ads.ShowInterstitialAd("Map", [](const auto&) {});
  Run(1);
  Tap("Ad/Picture");
  EXPECT_TRUE(ads.IsShowing());
  Tap("Ad/Close");
  EXPECT_FALSE(ads.IsShowing());
  Common::ManagerFactory::Instance().Clear();
}

TEST_F(ServicePanelsTest, OnlyTheStandInOfABannerIsDrawn) {
  struct RealAds final : Engine::AdMediation {
    void Start(const std::string&, const std::string&) override {}
    void Load(const Engine::AdUnit&) override {}
    bool IsReady(const Engine::AdUnit&) const override { return false; }
    void Show(const Engine::AdUnit&, const std::string&) override {}
    void CreateBanner(const Engine::AdBanner&) override {}
    void ShowBanner() override {}
    void HideBanner() override {}
    float BannerHeight() const override { return 150; }
  };
  const Engine::SceneObject& banner = *_game.GetScene().Root().Child(0).FindByPath("Banner");
  _game.GetServices().AdMediation->CreateBanner({.Unit = "banner"});
  _game.GetServices().AdMediation->ShowBanner();
  Run(2);
  EXPECT_TRUE(banner.IsActive());
  _game.GetServices().AdMediation = std::make_unique<RealAds>();
  Run(0.1);
  EXPECT_FALSE(banner.IsActive());
}

TEST_F(ServicePanelsTest, APurchaseIsAskedFor) {
  Engine::ProductStore& store = *_game.GetServices().ProductStore;
  const Engine::Future<Engine::StorePayment> refused = store.Buy("vip", "");
  Run(1);
  EXPECT_EQ(refused.End(), nullptr);
  Tap("Purchase/Panel/No");
  EXPECT_TRUE(refused.End()->IsCancelled);
  const Engine::Future<Engine::StorePayment> left = store.Buy("vip", "");
  Run(1);
  EXPECT_TRUE(_game.GetInterface().GoBack());
  Run(0.5);
  EXPECT_TRUE(left.End()->IsCancelled);
  const Engine::Future<Engine::StorePayment> accepted = store.Buy("vip", "");
  Run(1);
  Tap("Purchase/Panel/Yes");
  // This store sells nothing.
  EXPECT_THAT(accepted.End()->Error, testing::HasSubstr("does not sell"));
}

}  // namespace
}  // namespace Varnholt

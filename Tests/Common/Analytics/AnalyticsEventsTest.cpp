#include <gmock/gmock.h>

#include "Configs/Skins/SkinsConfig.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::HasSubstr;

template <class ParamContainer>
std::string NameOf(const ParamContainer& container) {
  return container.GetEvent().EventType;
}
template <class ParamContainer>
std::string ParametersOf(const ParamContainer& container) {
  return container.GetEvent().Parameters.ToString();
}

TEST(AnalyticsEvents, TellOfStepsOnlyWhereTheyCount) {
  using Level = HeroLevelParamContainer;
  EXPECT_EQ(NameOf(Level{.HeroLevel = 7}), "LVL7");
  EXPECT_EQ(NameOf(Level{.HeroLevel = 6}), "");
  EXPECT_EQ(NameOf(Level{.HeroLevel = 7, .RiftAmount = 1}), "");
  EXPECT_EQ(NameOf(Level{.HeroLevel = 54, .RiftAmount = 1}), "TR_LVL54");
  EXPECT_EQ(NameOf(Level{.HeroLevel = 54, .RiftAmount = 2}), "");

  using Planet = FirstTimeOnPlanetParamContainer;
  EXPECT_EQ(NameOf(Planet{.PlanetIndex = 0}), "");
  EXPECT_EQ(NameOf(Planet{.PlanetIndex = 1}), "PL2");
  EXPECT_EQ(NameOf(Planet{.PlanetIndex = 3, .RiftAmount = 1}), "TR_PL4");

  EXPECT_EQ(NameOf(TimeRiftParamContainer{.RiftAmount = 0}), "");
  EXPECT_EQ(NameOf(TimeRiftParamContainer{.RiftAmount = 1}), "PRESTIGE");
  EXPECT_EQ(NameOf(TimeRiftParamContainer{.RiftAmount = 2}), "TR_PRESTIGE");
  EXPECT_EQ(NameOf(TimeRiftParamContainer{.RiftAmount = 3}), "");
  EXPECT_EQ(NameOf(CompleteSpecifiedQuestEventParamContainer{.QuestIdx = 100'226}), "Q226");
  EXPECT_EQ(NameOf(AdsCountParamContainer{.CountType = AdsCountType::Interstitial, .Count = 25}), "INT25");
}

TEST(AnalyticsEvents, SayHowThingsWerePaid) {
  using Get = HardCurrencyGetParamContainer;
  EXPECT_THAT(ParametersOf(Get{.AdditionalData = "pack"}), HasSubstr("placement=shop > pack"));
  EXPECT_THAT(ParametersOf(Get{.GetType = HardCurrencyGetType::ShopAds, .AdditionalData = "pack"}),
              HasSubstr("placement=coins_RV|"));

  SkinConfig skin{.NameKey = "robot", .InGamePriceUnlock = {.ItemType = ItemType::StyleToken, .Amount = 30}};
  EXPECT_EQ(ParametersOf(SkinPurchasedEventParamContainer{skin}),
            "currency_type=StyleToken| skin_id=robot|price=30");
  skin.ObtainMethod = ObtainType::DailyReward;
  EXPECT_EQ(ParametersOf(SkinPurchasedEventParamContainer{skin}),
            "currency_type=DailyReward| skin_id=robot|price=0");
}

TEST(AnalyticsController, TellsTheServicesWhatTheyWantToHear) {
  Engine::Application application;
  const auto sent = [&] { return application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent"); };
  AnalyticsController silent, analytics;
  silent.Init({.BuildLogs = true});
  silent.SendEvent(StartQuestEventParamContainer{.QuestIdx = 100'012});
  EXPECT_TRUE(sent().empty());

  analytics.Init({.SendEvents = true});
  analytics.SendEvent(HeroLevelParamContainer{.HeroLevel = 7});
  analytics.SendEvent(StartQuestEventParamContainer{.QuestIdx = 100'012, .QuestName = "Bridge"});
  ASSERT_EQ(sent().size(), 1u);
  EXPECT_THAT(sent().front(), HasSubstr("Bridge"));
}

}  // namespace
}  // namespace Varnholt::Common

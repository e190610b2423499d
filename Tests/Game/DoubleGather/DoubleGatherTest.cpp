#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/DoubleGather/DoubleGatherPopup.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/DailyRewards/DayGifts.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"
#include "Tests/Game/GameDays.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

class DoubleGather : public GameDays {
 protected:
  DoubleGather() {
    GiveToken(Config().FeaturesConfig.DoubleGatherFeatureConfig.EnableToken);
    Give({ItemType::Skipit, 5});
  }

  void Ask(PurchaseType how, int times = 1) {
    for (int i = 0; i < times; ++i) {
      ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
          DoubleGatherRequestNetworkMessage{how});
    }
    _game->Wait(0.5);
  }
  BonusManager& ServerBonuses() {
    return ServicesOf(*_game->App.GetWorlds().Find("ServerWorld")).Need<BonusManager>();
  }
  void EndNow() {
    ServerBonuses().RemoveBonus(BonusFeatureType::DoubleGather, BonusType::GatherRewardMultiplier, {});
    _game->Wait(0.2);
    EXPECT_FALSE(IsActive());
  }

  bool IsActive() { return _game->Client()->Single<C_DoubleGatherFeature>().IsActive; }
  // All that the hero shows in his hand.
  std::string ToolInHand() {
    std::string names;
    for (auto [tool, holder] : _game->Client()->Query<Client::C_ToolView>()) {
      if (holder.View->Object().IsActive()) names += holder.View->Object().Name();
    }
    return names;
  }
};

TEST_F(DoubleGather, IsPaidOnceAndGoesOnOnOtherMapsAndAfterARestart) {
  EXPECT_NE(ToolInHand(), "UniversalTool");
  const int left = Owned(ItemType::Skipit) - Config().CommonPrices.AdsSkipPrice.Amount;
  Ask(PurchaseType::HardCurrency, 2);
  EXPECT_EQ(Owned(ItemType::Skipit), left);
  EXPECT_EQ(ToolInHand(), "UniversalTool");

  ASSERT_TRUE(_game->Travel("cave01", "entrance"));
  _game->Wait(0.5);
  EXPECT_EQ(ToolInHand(), "UniversalTool");
  StartAfter(0);
  _game->Wait(0.5);
  EXPECT_EQ(ToolInHand(), "UniversalTool");

  const double time = Config().FeaturesConfig.DoubleGatherFeatureConfig.BonusConfig.BonusTime;
  EXPECT_TRUE(_game->Until([this] { return !IsActive(); }, time + 60));
  _game->Wait(0.1);
  EXPECT_NE(ToolInHand(), "UniversalTool");
  EXPECT_EQ(Owned(ItemType::Skipit), left);
}

TEST_F(DoubleGather, IsOfferedOnRaidsToo) {
  ASSERT_TRUE(_game->Travel("raid01", "landing"));
  _game->Wait(2);
  _game->Tap("Gifts/DoubleGather");
  EXPECT_TRUE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::DoubleGatherPopup>());
}

TEST_F(DoubleGather, CostsAnAdAgainAfterAWhileOnly) {
  Ask(PurchaseType::Advertising);
  EXPECT_TRUE(IsActive());
  EndNow();
  Ask(PurchaseType::Advertising);
  EXPECT_FALSE(IsActive());
  _game->Wait(60);
  Ask(PurchaseType::Advertising);
  EXPECT_TRUE(IsActive());

  EndNow();
  StartAfter(-1);
  _game->Wait(60);
  Ask(PurchaseType::Advertising);
  EXPECT_TRUE(IsActive()) << "the clock was a day ahead, and is right again";
}

TEST_F(DoubleGather, LastsLongerWithATierOfTheTimeRiftAndWithAGift) {
  const auto secondsLeft = [this] {
    const Engine::DateTime end = ManagerFactory::Get<Client::ClientBonusManager>().GetBonusTargetTime(
        BonusFeatureType::DoubleGather, BonusType::GatherRewardMultiplier);
    return (end - _game->App.GetClock().UtcNow()).Seconds();
  };
  ServerBonuses().ChangeTier(TieredBonusType::TimeRiftDoubleGatherTime, 2, BonusFeatureType::TimeRift, 0);
  _game->Wait(0.2);
  Ask(PurchaseType::HardCurrency);
  const DoubleGatherFeatureConfig& feature = Config().FeaturesConfig.DoubleGatherFeatureConfig;
  const double time = feature.BonusConfig.BonusTime,
               more = Config()
                          .BonusesConfig.GetTieredBonusForTier(TieredBonusType::TimeRiftDoubleGatherTime, 2)
                          ->BonusValue;
  EXPECT_NEAR(secondsLeft(), time + more, 1);
  Server::GiveDayGift(*_game->App.GetWorlds().Find("ServerWorld"),
                      {ItemType::BonusFeature, TokenRegistry::GetIntToken(feature.EnableToken)});
  _game->Wait(0.2);
  EXPECT_NEAR(secondsLeft(), time + more + time * 60, 2);
}

}  // namespace
}  // namespace Varnholt

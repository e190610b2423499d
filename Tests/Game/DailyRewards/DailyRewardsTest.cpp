#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/DailyRewards/DailyRewardWindow.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Messages/RewardMessages.h"
#include "Configs/Shop/Products.h"
#include "Tests/Game/GameDays.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

class DailyRewards : public GameDays {
 protected:
  void GiveToken() { GameDays::GiveToken(Calendar().EnableToken); }
  void Collect(const std::string& id) {
    for (int i = 0; i < 2; ++i) {
      ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
          DayRewardCollectRequestNetworkMessage{id});
    }
    _game->Wait(0.2);
  }

  static const DailyRewardFeatureConfig& Calendar() {
    return Config().FeaturesConfig.DailyRewardFeatureConfig;
  }
  const C_DailyRewardCurrentCycle& Cycle() { return _game->Client()->Single<C_DailyRewardCurrentCycle>(); }
  int Waiting() { return _game->Client()->Single<C_DailyRewardDaysForCollect>().Value; }
};

// What a track gives of an item when its cycle is played for the first time.
int SumOf(const std::vector<DayRewardConfig>& track, ItemType item) {
  int sum = 0;
  for (const DayRewardConfig& day : track) {
    const ItemAmountSerializable& reward =
        day.UniqueReward.ItemType != ItemType::None ? day.UniqueReward : day.CommonReward;
    if (reward.ItemType == item) sum += reward.Amount;
  }
  return sum;
}

TEST_F(DailyRewards, MoveOnByOneDayAtAStart) {
  EXPECT_FALSE(_game->Client()->Single<C_DailyRewardTotal>().IsAvailable);
  GiveToken();
  EXPECT_EQ(Waiting(), 1);
  Collect("f_c_0");
  const ItemAmountSerializable& gift = Calendar().Free[0].CommonReward;
  EXPECT_EQ(Owned(gift.ItemType), gift.Amount);
  EXPECT_EQ(Waiting(), 0);

  const struct { int Later, Day; } starts[] = {{0, 0}, {1, 1}, {30, 2}, {-20, 2}, {1, 3}};
  for (const auto& start : starts) {
    StartAfter(start.Later);
    EXPECT_EQ(Cycle().CycleDay, start.Day) << start.Later << " days later";
    EXPECT_EQ(Waiting(), start.Day);
  }
}

TEST_F(DailyRewards, MoveOnWhenAGameInMemoryGoesOn) {
  GiveToken();
  const auto sleep = [this] {
    _game->App.GetClock().SetUtc(_game->App.GetClock().UtcNow().AddDays(1));
    _game->Wait(1);
  };
  sleep();
  EXPECT_EQ(Cycle().CycleDay, 0) << "nothing changes during play";
  for (const int day : {1, 2}) {
    _game->App.SetPaused(true);
    sleep();
    _game->App.SetPaused(false);
    _game->Wait(0.5);
    EXPECT_EQ(Cycle().CycleDay, day);
    EXPECT_EQ(Waiting(), day + 1);
  }
  sleep();
  ASSERT_TRUE(_game->Travel("cave01", "entrance"));
  _game->Wait(0.5);
  EXPECT_EQ(Cycle().CycleDay, 3);
}

TEST_F(DailyRewards, AWholeCycleGivesAllThatItPromises) {
  GiveToken();
  const int days = static_cast<int>(Calendar().Free.size());
  for (int day = 1; day < days; ++day) StartAfter(1);
  EXPECT_EQ(Waiting(), days);
  ManagerFactory::Get<Client::ProductPurchaseManager>().Buy(std::string(GoldenPassProductId));
  ASSERT_TRUE(_game->Until([this] { return Cycle().CurrentCyclePurchased; }));
  EXPECT_EQ(Waiting(), 2 * days);
  Collect("p_c_0");

  StartAfter(1);
  EXPECT_EQ(Cycle().CycleDay, 0);
  EXPECT_FALSE(Cycle().CurrentCyclePurchased);
  EXPECT_EQ(Waiting(), 1);
  for (const ItemType item : {ItemType::HardCurrency, ItemType::Skipit, ItemType::RareChestKey}) {
    EXPECT_EQ(Owned(item), SumOf(Calendar().Free, item) + SumOf(Calendar().Paid, item))
        << Engine::EnumName(item);
  }
  // Unique rewards are given once, so the next cycle has none.
  for (auto [entity, reward] : _game->Client()->Query<const C_DayReward>()) EXPECT_FALSE(reward.IsUnique);
}

TEST_F(DailyRewards, ComeAtOnceWhenTheirDayIsGone) {
  GiveToken();
  for (int day = 1; day <= 3; ++day) StartAfter(1);
  Collect("f_c_2");
  const int coins = Owned(ItemType::HardCurrency);
  Update("config/FeaturesConfig.json", [](Engine::JsonValue& features) {
    for (const char* const track : {"Free", "Paid"})
      features["DailyRewardFeatureConfig"][track].As<Engine::JsonValue::List>()->resize(2);
  });
  const int owed = SumOf({Calendar().Free[0], Calendar().Free[3]}, ItemType::HardCurrency);
  for (int start = 0; start < 2; ++start) {
    StartAfter(0);
    EXPECT_EQ(Owned(ItemType::HardCurrency), coins + owed);
    EXPECT_EQ(Waiting(), 0);
  }
}

TEST_F(DailyRewards, GiveThePriceOfAnOutfitThatTheHeroHas) {
  const SkinConfig outfit = *std::ranges::find_if(
      Config().SkinsConfig.Configs, [](const SkinConfig& skin) { return skin.InGamePriceUnlock.Amount > 0; });
  Update("config/FeaturesConfig.json", [&](Engine::JsonValue& features) {
    features["DailyRewardFeatureConfig"]["Free"].As<Engine::JsonValue::List>()->at(0)["UniqueReward"] =
        Engine::ParseJson(fmt::format(R"({{"ItemType": "Skin", "Amount": {}}})", outfit.Id));
  });
  StartAfter(0);
  Give({ItemType::Skin, outfit.Id});
  GiveToken();
  const ItemType price = outfit.InGamePriceUnlock.ItemType;
  const int before = Owned(price);
  Collect(Calendar().Free[0].UniqueRewardId);
  EXPECT_EQ(Owned(price), before + outfit.InGamePriceUnlock.Amount);
}

TEST_F(DailyRewards, GiveTheUsualGiftInsteadOfAToolThatTheHeroHas) {
  Update("config/FeaturesConfig.json", [](Engine::JsonValue& features) {
    features["DailyRewardFeatureConfig"]["Free"].As<Engine::JsonValue::List>()->at(0)["UniqueReward"] =
        Engine::ParseJson(R"({"ItemType": "Axe", "Amount": 1})");
  });
  StartAfter(0);
  Give({ItemType::Axe, 1});
  GiveToken();
  const ItemAmountSerializable& usual = Calendar().Free[0].CommonReward;
  const int before = Owned(usual.ItemType);
  Collect(Calendar().Free[0].UniqueRewardId);
  EXPECT_EQ(Owned(usual.ItemType), before + usual.Amount);
}

TEST_F(DailyRewards, GreetThePlayerUntilHeClosesTheCalendar) {
  GiveToken();
  StartAfter(1);
  const bool& isGreeted = ManagerFactory::Get<Client::ClientGameManager>().State.IsStartSequenceFinished;
  const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  _game->Wait(1);
  ASSERT_TRUE(windows.IsOpened<Client::DailyRewardWindow>());
  _game->Tap("DailyRewardWindow/Panel/Pass/Offer/Activate");
  _game->Wait(1);
  _game->Tap("DailyRewardPurchasePopUp/Panel/Buy");
  ASSERT_TRUE(_game->Until([this] { return Cycle().CurrentCyclePurchased; }));
  _game->Wait(1);
  EXPECT_EQ(windows.OpenedCount(), 1u);
  EXPECT_FALSE(isGreeted);
  _game->Tap("DailyRewardWindow/Panel/Days/Columns/1/Paid");
  _game->Wait(1);
  EXPECT_EQ(Waiting(), 3);
  _game->Tap("DailyRewardWindow/Close");
  _game->Wait(1);
  EXPECT_TRUE(isGreeted);
}

// The scene of the map's start waits for the land that the hero has yet to open.
TEST_F(DailyRewards, CoverNoSceneButDoNotWaitForThePlayer) {
  GiveToken();
  Update("maps/planet02.json",
         [](Engine::JsonValue& map) { map["MapProperties"]["DefaultStartPlanetScenario"] = "Look"; });
  for (const bool canPlay : {false, true}) {
    const std::string scene = fmt::format(
        R"({{"Phases": [{{"type": "SetUserInputEnabled", "IsEnabled": {}}}, {{"type": "WaitingLockableUnlock",
            "LockableId": {{"MapId": "planet02", "ObjectType": "Hex", "Id": "0_1"}}}}]}})",
        canPlay);
    Engine::ReplaceFile(_content / "scenarios/Look.json", scene);
    _game.reset();
    _game.emplace(_folder.Path(), 0, _content);
    _game->App.GetClock().SetUtc(_now.AddDays(1));
    ASSERT_TRUE(_game->Until([this] {
      return _game->Client() && !ManagerFactory::Get<Client::LoadingScreenManager>().IsShowed();
    }));
    _game->Wait(1);
    EXPECT_EQ(ManagerFactory::Get<Client::UIManager>().Windows.OpenedCount(), canPlay ? 1u : 0u);
  }
}

}  // namespace
}  // namespace Varnholt

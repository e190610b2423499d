#include <gmock/gmock.h>

#include "App/Client/TimeRift/TimeRiftBonusesPopup.h"
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Server::Transaction;

TEST(TimeRiftWindows, SellGiftsThatOutliveTheRun) {
  const Engine::TemporaryFolder folder;
  GameRun run(folder.Path());
  ASSERT_TRUE(run.Play());
  // The door stands there.
  ASSERT_TRUE(run.Travel("planet03", "start"));
  run.Wait(1);
  auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  const auto shards = [&] { return GetHeroInventory(*run.Client()).GetItemAmount(ItemType::RiftShard); };
  const auto tier = [&] {
    return run.Client()->Single<C_TimeRiftFeatureData>().CurrentBonusTiers.at(TieredBonusType::TimeRiftHP);
  };
  ASSERT_TRUE(ManagerFactory::Get<Server::ServerTransactionManager>().ApplyTransactionImmediate(
      Transaction::Gain({ItemType::RiftShard, 40})));
  run.Wait(0.2);
  TimeRiftConfig& rift = run.Design().FeaturesConfig.TimeRiftConfig;
  // The hero knows more gifts than are for sale.
  std::erase_if(rift.TieredBonusPriceConfigs,
                [](const auto& gift) { return gift.first != TieredBonusType::TimeRiftHP; });
  const int left = 40 - rift.GetPriceFor(TieredBonusType::TimeRiftHP, 1).Amount;
  windows.Open<Client::TimeRiftBonusesPopup>();
  run.Wait(1);
  const auto& gifts = run.App.GetInterface().FindElement("TimeRiftBonusesPopup/Panel/Bonuses");
  EXPECT_EQ(gifts.ChildCount(), 1u);
  const std::string upgrade = "TimeRiftBonusesPopup/Panel/Bonuses/1/Upgrade";
  run.Tap(upgrade);
  run.Wait(0.45);
  // Nobody buys the second tier before he can have read its price.
  run.Tap(run.App.GetInterface().FindTapPoint(upgrade));
  run.Wait(0.45);
  EXPECT_EQ(shards(), left);
  EXPECT_EQ(tier(), 1);
  run.Tap("TimeRiftBonusesPopup/Panel/Close");
  run.Wait(0.5);

  windows.Open<Client::TimeRiftInfoWindow>();
  run.Wait(0.5);
  run.Tap("TimeRiftInfoWindow/Panel/Enter");
  run.Wait(1);
  run.Tap("ConfirmationPopup/First");
  ASSERT_TRUE(run.Until([&] { return !run.Client(); }));
  ASSERT_TRUE(run.Play());
  EXPECT_EQ(windows.OpenedCount(), 0u);
  EXPECT_EQ(run.Client()->Single<C_CurrentMapConfig>().MapConfig->Id, "planet02");
  EXPECT_EQ(run.Client()->Single<C_TimeRiftFeatureData>().RestartAmount, 1);
  EXPECT_EQ(shards(), left);
  EXPECT_EQ(tier(), 1);
}

}  // namespace
}  // namespace Varnholt

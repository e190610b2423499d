#include "App/Server/Skins/ServerSkins.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Shops.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;

TEST(ServerSkins, AreBoughtForWhatTheHeroHasAndThenWorn) {
  SmallContent content;
  content.Config.SkinsConfig.Configs = {
      {.Id = 0},
      {.Id = 1, .InGamePriceUnlock = {ItemType::HardCurrency, 30}},
      {.Id = 2, .InGamePriceUnlock = {ItemType::HardCurrency, 1}, .IsRealPrice = true},
      {.Id = 3, .ObtainMethod = ObtainType::DailyReward}};
  TestGame game(content);
  ServerTransactionManager transactions;
  game.Server.Services.Add(transactions);
  game.Step();
  transactions.SetWorld(game.Server.World);
  AddSkins(game.Server.World);
  std::vector<int> equipped;
  const auto subscription = game.Server.Events.Subscribe<EquipSkinEvent>(
      [&](const EquipSkinEvent& event) { equipped.push_back(event.SkinId); });

  const C_Skins& skins = game.Server.World.Single<C_Skins>();
  Inventory& hero = game.Server.HeroInventory();
  const auto buy = [&](std::initializer_list<int> ids) {
    for (const int id : ids) game.SendToServer(PurchaseSkinRequestNetworkMessage{id});
    game.Settle();
  };
  hero.AddItem(ItemType::HardCurrency, 29);
  buy({1, 2, 3, 99});
  EXPECT_THAT(skins.Ids, ElementsAre(0));
  hero.AddItem(ItemType::HardCurrency, 40);
  buy({1, 1});
  EXPECT_THAT(skins.Ids, ElementsAre(0, 1));
  EXPECT_EQ(hero.GetItemAmount(ItemType::HardCurrency), 39);
  EXPECT_EQ(skins.SelectedId, 0);

  // Skins also come as rewards. The hero has one of these two already.
  for (const int id : {1, 3}) transactions.ApplyTransactionImmediate(Transaction::Gain({ItemType::Skin, id}));
  EXPECT_THAT(skins.Ids, ElementsAre(0, 1, 3));
  EXPECT_THAT(*hero.GetDataItems(ItemType::Skin), ElementsAre(1, 3));
  EXPECT_EQ(hero.GetItemAmount(ItemType::HardCurrency), 39 + 30) << "for the one that he had bought";

  for (const int id : {99, 1}) game.SendToServer(SelectSkinRequestNetworkMessage{id});
  game.Settle();
  EXPECT_EQ(skins.SelectedId, 1);
  EXPECT_THAT(equipped, ElementsAre(1));
}

}  // namespace
}  // namespace Varnholt::Server

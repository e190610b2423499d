#include <gtest/gtest.h>

#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Services/ProductStore.h"
#include "Tests/Disasters.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

using namespace Common;

constexpr double SecondsToConnect = 2;

TEST(KilledGames, BringWhatWasPaidForOnce) {
  Engine::TemporaryFolder folder;
  int paid = 0;
  double hour = 0;
  for (const int frames : {40, 59, 60, 61, 62, 63, 64, 80}) {
    SCOPED_TRACE(frames);
    ++hour;
    Engine::RunAndKill(frames, [&](const auto& report) {
      GameRun game(folder.Path(), hour);
      game.Play();
      game.Wait(SecondsToConnect);
      ManagerFactory::Get<Client::ProductPurchaseManager>().Buy("coins_small");
      while (true) {
        game.Frame();
        report();
      }
    });

    GameRun game(folder.Path(), hour + 0.5);
    ASSERT_TRUE(game.Play());
    game.Wait(SecondsToConnect);
    EXPECT_TRUE(game.App.GetServices().ProductStore->OpenPayments().empty());
    Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
    const std::map<std::string, PurchaseSaveData>& bought = server.Single<C_Purchases>().Purchases;
    const int count = bought.contains("coins_small") ? bought.at("coins_small").BuyCount : 0;
    EXPECT_GE(count, paid);
    paid = count;
    // The first one brings twice as much.
    EXPECT_EQ(GetHeroInventory(server).GetItemAmount(ItemType::HardCurrency),
              paid == 0 ? 0 : 80 * (paid + 1));
  }
  EXPECT_GE(paid, 4);
}

}  // namespace
}  // namespace Varnholt

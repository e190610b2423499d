#include <gtest/gtest.h>

#include <fstream>

#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Services/ProductStore.h"
#include "Tests/Disasters.h"
#include "Tests/Game/CoinPacks.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

constexpr double SecondsToConnect = 2;

void BuyAndKill(const std::filesystem::path& folder, double hour, const std::string& product, int frames) {
  Engine::RunAndKill(frames, [&](const auto& report) {
    GameRun game(folder, hour);
    game.Play();
    game.Wait(SecondsToConnect);
    // The payment arrives in the sixtieth frame.
    game.Set("ProductStore.Buy", Engine::ServiceEnding::Kind::Success, {}, 1);
    ManagerFactory::Get<Client::ProductPurchaseManager>().Buy(product);
    while (true) {
      game.Frame();
      report();
    }
  });
}

// How many payments the latest game has reported.
int CountReports(const std::filesystem::path& folder) {
  std::ifstream calls(folder / "ServiceCalls.jsonl");
  int count = 0;
  for (std::string line; std::getline(calls, line);)
    count += line.find("ProductAnalytics") != line.npos && line.find("\"payment\"") != line.npos;
  return count;
}

TEST(KilledGames, BringWhatWasPaidForOnce) {
  Engine::TemporaryFolder folder;
  int paid = 0;
  double hour = 0;
  for (const int frames : {40, 59, 60, 61, 62, 63, 64, 80}) {
    SCOPED_TRACE(frames);
    ++hour;
    BuyAndKill(folder.Path(), hour, "coins_small", frames);
    int reported = CountReports(folder.Path());

    GameRun game(folder.Path(), hour + 0.5);
    ASSERT_TRUE(game.Play());
    game.Wait(SecondsToConnect);
    EXPECT_TRUE(game.App.GetServices().ProductStore->OpenPayments().empty());
    Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
    const std::map<std::string, PurchaseSaveData>& bought = server.Single<C_Purchases>().Purchases;
    const int count = bought.contains("coins_small") ? bought.at("coins_small").BuyCount : 0;
    EXPECT_GE(count, paid);
    // If the game was killed right after a report, that comes once more.
    reported += CountReports(folder.Path());
    EXPECT_GE(reported, count - paid);
    paid = count;
    EXPECT_EQ(GetHeroInventory(server).GetItemAmount(ItemType::HardCurrency),
              paid == 0 ? 0 : CoinsIn("coins_small", true) + (paid - 1) * CoinsIn("coins_small"));
  }
  EXPECT_GE(paid, 4);
}

TEST(KilledGames, WelcomeAMemberOnce) {
  const std::string club = GameRun(Engine::TemporaryFolder().Path()).Design().SubscriptionConfig.ProductId;
  int members = 0;
  for (const int frames : {59, 61, 62, 63, 64, 66}) {
    SCOPED_TRACE(frames);
    Engine::TemporaryFolder folder;
    BuyAndKill(folder.Path(), 0, club, frames);
    for (const double hour : {1, 2}) {
      GameRun game(folder.Path(), hour);
      ASSERT_TRUE(game.Play());
      game.Wait(2 * SecondsToConnect);
      Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
      const bool isMember =
          server.IsEnabled<C_SubscriptionActiveTag>(server.SingleEntity<C_SubscriptionTag>());
      EXPECT_EQ(isMember,
                game.App.GetServices().ProductStore->SubscriptionOf(game.StoreIdOf(club)).has_value());
      const ItemAmountSerializable& welcome = game.Design().SubscriptionConfig.FirstTimeRewards.at(0);
      EXPECT_EQ(GetHeroInventory(server).GetItemAmount(welcome.ItemType), isMember ? welcome.Amount : 0);
      members += isMember;
    }
  }
  EXPECT_GE(members, 6);
}

}  // namespace
}  // namespace Varnholt

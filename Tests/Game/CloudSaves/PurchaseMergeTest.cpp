#include "App/Game/CloudSaves/PurchaseMerge.h"

#include <gmock/gmock.h>

#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Shop/ShopPacks.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/StorageManager.h"
#include "Tests/Game/CoinPacks.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using Common::ManagerFactory;
using Common::ProductType;
using Common::PurchaseSaveData;
using testing::ElementsAre;
using testing::IsEmpty;

const PurchaseSaveData& Find(const std::vector<PurchaseSaveData>& purchases, const std::string& product) {
  return *std::ranges::find(purchases, product, &PurchaseSaveData::ProductId);
}

int CountCoins(GameRun& game) {
  return Common::GetHeroInventory(*game.App.GetWorlds().Find("ServerWorld"))
      .GetItemAmount(Common::ItemType::HardCurrency);
}

// Brings what was bought in another save.
void Merge(GameRun& game, const std::vector<PurchaseSaveData>& bought) {
  auto& storage = ManagerFactory::Get<Server::StorageManager>();
  auto purchases = storage.LoadPurchases();
  AddMissingPurchases(bought, purchases.Purchases);
  storage.Save(purchases);
  ManagerFactory::Get<Client::ProductPurchaseManager>().SetWorld(*game.Client());
  game.Wait(1);
}

TEST(PurchaseMerge, OwesEachPaymentOnce) {
  const std::vector<PurchaseSaveData> losing = {
      {.ProductId = "coins", .BuyCount = 3, .Payments = {"a", "b", "c"}, .WithBonus = {"a", "c"}},
      {.ProductId = "pass", .BuyCount = 1, .Payments = {"d"}, .Owed = {"e"}, .WithBonus = {"e"}},
      {.ProductId = "no_ads", .BuyCount = 1, .Payments = {"f"}, .ProductType = ProductType::NonConsumable},
      // These records are from before payments had ids.
      {.ProductId = "gems", .BuyCount = 2},
      {.ProductId = "robot", .BuyCount = 1, .ProductType = ProductType::NonConsumable},
      {.ProductId = "club", .BuyCount = 1, .ProductType = ProductType::Subscription},
  };
  std::vector<PurchaseSaveData> chosen = {
      {.ProductId = "coins", .BuyCount = 1, .Payments = {"a"}, .Owed = {"b"}},
      {.ProductId = "club", .BuyCount = 1}};
  for (int i = 0; i < 2; ++i) {
    AddMissingPurchases(losing, chosen);
    ASSERT_EQ(chosen.size(), 5u);
    EXPECT_THAT(Find(chosen, "coins").Owed, ElementsAre("b", "c"));
    EXPECT_THAT(Find(chosen, "coins").WithBonus, ElementsAre("c"));
    EXPECT_THAT(Find(chosen, "pass").Owed, ElementsAre("d", "e"));
    EXPECT_THAT(Find(chosen, "pass").WithBonus, ElementsAre("e"));
    EXPECT_THAT(Find(chosen, "pass").Payments, IsEmpty());
    EXPECT_THAT(Find(chosen, "no_ads").Owed, ElementsAre("f"));
    EXPECT_EQ(Find(chosen, "no_ads").BuyCount, 0) << "it was not granted here yet";
    EXPECT_TRUE(Find(chosen, "robot").NeedApply);
    EXPECT_FALSE(Find(chosen, "club").IsOwed());
  }
}

TEST(PurchaseMerge, ReachesAMapThatIsLoading) {
  Engine::TemporaryFolder folder;
  GameRun game(folder.Path());
  ASSERT_TRUE(game.Play());
  game.Wait(3);
  auto& storage = ManagerFactory::Get<Server::StorageManager>();
  ManagerFactory::Get<Client::TeleportationManager>().Teleport(
      {"cave01", Common::ObjectType::SpawnPoint, "entrance"});
  // What he buys on the way is written into the same list.
  ManagerFactory::Get<Client::ProductPurchaseManager>().Buy("coins_small");
  int payments = 1;
  // The comparison with the cloud may end in any frame.
  ASSERT_TRUE(game.Until([&] {
    if (game.App.GetWorlds().Find("ServerWorld") && storage.LoadPlayerData().CurrentMapId == "cave01")
      return true;
    auto purchases = storage.LoadPurchases();
    AddMissingPurchases({{.ProductId = "coins_small", .Payments = {std::to_string(++payments)}}},
                        purchases.Purchases);
    storage.Save(purchases);
    return false;
  }));
  game.Wait(3);
  EXPECT_EQ(CountCoins(game), CoinsIn("coins_small", true) + (payments - 1) * CoinsIn("coins_small"));
}

TEST(PurchaseMerge, BringsWhatTheShopHasShown) {
  using Kind = Engine::ServiceEnding::Kind;
  Engine::TemporaryFolder tablet, phone;
  std::vector<PurchaseSaveData> bought;
  int expected = 0;
  {
    GameRun game(tablet.Path());
    ASSERT_TRUE(game.Play());
    game.Wait(3);
    const auto buy = [&](int coins) {
      const Client::PackShop& shop = Client::PackShopFor(Common::ItemType::HardCurrency);
      const std::vector<Client::ShopPack> packs = shop.Packs(*game.Client());
      Client::BuyPack(*game.Client(), shop, *Client::ChoosePack(packs, coins), {});
      game.Wait(3);
    };
    // The player's parents have to agree. Until then, the shop still shows that the first pack is doubled.
    game.Set("ProductStore.Buy", Kind::Waiting);
    buy(CoinsIn("coins_treasure"));
    game.Set("ProductStore.Buy", Kind::Success);
    for (int i = 0; i < 2; ++i) buy(CoinsIn("coins_small"));
    const int coins = CoinsIn("coins_small", true) + CoinsIn("coins_small");
    EXPECT_EQ(CountCoins(game), coins);
    game.App.GetServiceCalls().End("ProductStore.Buy", {});
    game.Wait(3);
    expected = coins + CoinsIn("coins_treasure", true);
    EXPECT_EQ(CountCoins(game), expected);
    bought = ManagerFactory::Get<Server::StorageManager>().LoadPurchases().Purchases;
  }
  GameRun game(phone.Path());
  ASSERT_TRUE(game.Play());
  game.Wait(3);
  Merge(game, bought);
  EXPECT_EQ(CountCoins(game), expected);
}

// Old saves do not say which payment brought the bonus.
TEST(PurchaseMerge, TheLargestOldPackKeepsItsBonus) {
  std::vector<PurchaseSaveData> bought = {{.ProductId = "coins_small", .BuyCount = 1, .Payments = {"a"}},
                                          {.ProductId = "coins_treasure", .BuyCount = 1, .Payments = {"b"}}};
  {
    Engine::TemporaryFolder phone;
    GameRun game(phone.Path());
    ASSERT_TRUE(game.Play());
    Merge(game, bought);
    EXPECT_EQ(CountCoins(game), CoinsIn("coins_small") + CoinsIn("coins_treasure", true));
  }
  {
    Engine::TemporaryFolder tablet;
    GameRun game(tablet.Path());
    auto& storage = ManagerFactory::Get<Server::StorageManager>();
    ASSERT_TRUE(game.Play());
    auto purchases = storage.LoadPurchases();
    purchases.Purchases = bought;
    storage.Save(purchases);
    Merge(game, {});
    EXPECT_EQ(CountCoins(game), 0) << "it was granted long ago";
    bought = storage.LoadPurchases().Purchases;
  }
  Engine::TemporaryFolder phone;
  GameRun game(phone.Path());
  ASSERT_TRUE(game.Play());
  ManagerFactory::Get<Client::ProductPurchaseManager>().Buy("coins_small");
  game.Wait(3);
  Merge(game, bought);
  EXPECT_EQ(CountCoins(game),
            CoinsIn("coins_small", true) + CoinsIn("coins_small") + CoinsIn("coins_treasure", true))
      << "each device has sold a first pack";
}

}  // namespace
}  // namespace Varnholt

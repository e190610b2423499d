#include <gmock/gmock.h>

#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/Foldable.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Shop/Offers.h"
#include "Configs/GameConfig.h"
#include "Engine/Services/ProductStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;

TEST(PurchaseNews, TellOfWhatWasPaidForElsewhere) {
  for (const bool isRestored : {false, true}) {
    SCOPED_TRACE(isRestored);
    Engine::TemporaryFolder folder;
    Engine::ReplaceFile(
        folder.Path() / "Payments.json",
        fmt::format(R"([{{"Id": "a", "Product": "varnholt.offer_no_ads", "IsRestored": {}}}])", isRestored));
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    EXPECT_TRUE(game.Until([&] { return windows.IsOpened<Client::TextInfoPopup>(); }))
        << "when the first scene is over";
    EXPECT_THAT(game.App.GetServices().ProductStore->OpenPayments(),
                ElementsAre(Field(&Engine::StorePayment::IsRestored, true)));
    const ItemAmountSerializable& reward =
        ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.NoAdsOfferConfig.Rewards[0];
    EXPECT_TRUE(GetHeroInventory(*game.Client())
                    .HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(reward.Data)));
    for (const char* const service : {"ProductAnalytics.SendEvent", "Attribution.SendEvent"}) {
      const auto isTold = Contains(AllOf(HasSubstr(R"("amount":"5.99")"), HasSubstr(R"("currency":"USD")"),
                                         HasSubstr(R"("payment_id":"a")")));
      EXPECT_THAT(game.App.GetServiceCalls().Log()->Lines(service), isTold.Times(isRestored ? 0 : 1));
    }
  }
}

TEST(PurchaseNews, EndTheSaleOfWhatTheyBring) {
  Engine::TemporaryFolder folder;
  folder.Write("Payments.json", R"([{"Id": "a", "Product": "varnholt.offer_no_ads"},
                                    {"Id": "b", "Product": "varnholt.offer_settler"},
                                    {"Id": "c", "Product": "varnholt.coins_small"},
                                    {"Id": "d", "Product": "varnholt.club"}])");
  folder.Write("Purchases.json", R"({"varnholt.club": {"ExpiryDate": "2100-01-01T00:00:00Z"}})");
  GameRun game(folder.Path());
  game.Set("ProductStore.Start", Engine::ServiceEnding::Kind::Waiting);
  ASSERT_TRUE(game.Play());
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::ShopWindow>();
  windows.Open<Client::OfferPopup>({.Offer = FindOffer(*game.Client(), "offer_settler")});
  windows.Open<Client::GetMoreHardCurrencyPopup>({50});
  windows.Open<Client::SubscriptionWindow>();
  game.Wait(1);
  const auto& offers = *game.App.GetInterface().FindElement("Blocks/LimitedOffers").Find<Client::Foldable>();
  EXPECT_FALSE(offers.IsFolded());
  EXPECT_EQ(windows.OpenedCount(), 4u);

  ASSERT_TRUE(game.App.GetServiceCalls().End("ProductStore.Start", {}));
  game.Wait(1);
  EXPECT_TRUE(offers.IsFolded());
  EXPECT_FALSE(windows.IsOpened<Client::OfferPopup>());
  EXPECT_FALSE(windows.IsOpened<Client::GetMoreHardCurrencyPopup>());
  EXPECT_FALSE(windows.IsOpened<Client::SubscriptionWindow>());
  EXPECT_TRUE(windows.IsOpened<Client::ShopWindow>()) << "the player may be buying something else";
}

}  // namespace
}  // namespace Varnholt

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
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Records/Json.h"
#include "Engine/Services/ProductStore.h"
#include "Tests/Game/CoinPacks.h"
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

// The store lists them as paid for when the game connects to it.
void Pay(GameRun& game, const Engine::TemporaryFolder& folder, const std::vector<std::string>& products,
         bool isRestored = false) {
  std::vector<Engine::StorePayment> payments;
  for (const std::string& product : products)
    payments.push_back(
        {.Id = "for_" + product, .Product = game.StoreIdOf(product), .IsRestored = isRestored});
  folder.Write("Payments.json", Engine::PrintJson(ToJson(payments, Engine::JsonForm::Design)));
}

TEST(PurchaseNews, TellOfWhatWasPaidForElsewhere) {
  for (const bool isRestored : {false, true}) {
    SCOPED_TRACE(isRestored);
    Engine::TemporaryFolder folder;
    GameRun game(folder.Path());
    const OfferConfig& noAds = game.Design().ShopConfig.NoAdsOfferConfig;
    Pay(game, folder, {noAds.InternalId}, isRestored);
    ASSERT_TRUE(game.Play());
    const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    EXPECT_TRUE(game.Until([&] { return windows.IsOpened<Client::TextInfoPopup>(); }))
        << "when the first scene is over";
    EXPECT_THAT(game.App.GetServices().ProductStore->OpenPayments(),
                ElementsAre(Field(&Engine::StorePayment::IsRestored, true)));
    EXPECT_TRUE(GetHeroInventory(*game.Client())
                    .HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(noAds.Rewards[0].Data)));
    const Engine::StorePrice price =
        game.App.GetServices().ProductStore->PriceOf(game.StoreIdOf(noAds.InternalId)).value();
    const auto isTold = Contains(AllOf(HasSubstr(fmt::format(R"("amount":"{:g})", price.Millionths / 1e6)),
                                       HasSubstr(fmt::format(R"("currency":"{}")", price.Currency)),
                                       HasSubstr(fmt::format(R"("payment_id":"for_{}")", noAds.InternalId))));
    for (const char* const service : {"ProductAnalytics.SendEvent", "Attribution.SendEvent"}) {
      EXPECT_THAT(game.App.GetServiceCalls().Log()->Lines(service), isTold.Times(isRestored ? 0 : 1));
    }
  }
}

TEST(PurchaseNews, EndTheSaleOfWhatTheyBring) {
  Engine::TemporaryFolder folder;
  GameRun game(folder.Path());
  game.Set("ProductStore.Start", Engine::ServiceEnding::Kind::Waiting);
  ShopConfig& shop = game.Design().ShopConfig;
  // It runs, whatever else the shop lists beside it.
  shop.Offers.at(0).StartTriggersData = {{OfferStartTriggerType::TokenAdded, "sale"}};
  shop.Offers.at(0).PossibleShowTriggerData.clear();
  const std::string offer = shop.Offers.at(0).InternalId, club = game.Design().SubscriptionConfig.ProductId;
  Pay(game, folder, {shop.NoAdsOfferConfig.InternalId, offer, "coins_small", club});
  folder.Write("Purchases.json",
               fmt::format(R"({{"{}": {{"ExpiryDate": "2100-01-01T00:00:00Z"}}}})", game.StoreIdOf(club)));
  ASSERT_TRUE(game.Play());
  ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
      Server::Transaction::Gain({ItemType::Token, TokenRegistry::GetIntToken("sale")}));
  game.Wait(1);
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::ShopWindow>();
  windows.Open<Client::OfferPopup>({.Offer = FindOffer(*game.Client(), offer)});
  windows.Open<Client::GetMoreHardCurrencyPopup>({CoinsIn("coins_small")});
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

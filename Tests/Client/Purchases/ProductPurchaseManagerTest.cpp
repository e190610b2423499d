#include "App/Client/Purchases/ProductPurchaseManager.h"

#include <gmock/gmock.h>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Purchases/Prices.h"
#include "App/Client/Saves/ICloudSaveManager.h"
#include "App/Client/World/ClientWorld.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Shop/IAPConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Records/Json.h"
#include "Engine/Services/Local/LocalStore.h"
#include "Tests/Common/DeliverAll.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using Kind = Engine::ServiceEnding::Kind;

// Says in whose save the game is.
struct Saves final : ICloudSaveManager {
  Saves() { ManagerFactory::Get<CloudSaveAccess>().Manager = this; }
  bool IsLoggedIn() const override { return true; }
  const std::string& UserId() const override { return Owner; }
  std::string SaveOwner() const override { return Owner; }
  void Login() override {}
  void Logout() override {}
  void SetWorld(Engine::World&) override {}
  std::string Owner = "anna";
};

class ProductPurchaseManagerTest : public testing::Test {
 protected:
  ProductPurchaseManagerTest() {
    _folder.Write("content/services/Products.json", R"({
      "store.gems": {"Price": {"Text": "$1.99"}}, "store.more_gems": {"Price": {"Text": "$9.99"}},
      "store.old_gems": {"Price": {"Text": "$4.99"}}, "store.no_ads": {"Price": {"Text": "$5.99"}}})");
    IAPProductConfig products;
    products.Products = {
        {.InternalId = "gems", .ProductId = "store.gems", .ProductOriginalId = "store.more_gems"},
        {.InternalId = "no_ads", .ProductId = "store.no_ads", .Type = ProductType::NonConsumable}};
    _fillable.AddConfig(products);
    ManagerFactory::Get<ConfigManager>().Init(_config, _fillable);
    _world = CreateClientWorld();
    _subscriptions += _server.Subscribe<RequestProductPurchaseNetworkMessage>([this](const auto& message) {
      _happened.push_back("grant " + message->InternalProductId + (message->HasBonus ? " and more" : ""));
    });
  }
  ~ProductPurchaseManagerTest() override {
    _world.reset();
    ManagerFactory::Instance().Clear();
  }

  void Run(double seconds) {
    for (; seconds > 0; seconds -= 0.1) {
      _application.RunFrame(0.1);
      DeliverAll(_server);
    }
  }
  std::vector<std::string> Buy(const std::string& product) {
    ManagerFactory::Get<ProductPurchaseManager>().Buy(
        product, [this](const std::string& id) { _happened.push_back("bought " + id); },
        [this](const PurchaseFailure& failure) {
          _happened.push_back("failed " + std::to_string(static_cast<int>(failure.Reason)));
        });
    Run(3);
    return std::exchange(_happened, {});
  }
  // Lets the server answer for all that is paid for. Gives whether the player has to hear of it.
  bool Deliver() {
    for (const Engine::StorePayment& payment : _application.GetServices().ProductStore->OpenPayments()) {
      ManagerFactory::Get<NetworkAdapterFactory>().ServerAdapter().ServerSendMessage(
          ProductDeliveredNetworkMessage{.PaymentId = payment.Id, .IsNew = true});
    }
    DeliverAll(ManagerFactory::Get<NetworkAdapterFactory>().ClientDispatcher());
    return ManagerFactory::Get<ProductPurchaseManager>().TakeNews();
  }

  Engine::TemporaryFolder _folder;
  Engine::Application _application{{_folder.Path() / "content", _folder.Path()}};
  // What the store called a product before others renamed it from afar.
  const GameConfig _config{
      .DefaultIAPConfig = {.Products = {{.ProductId = "store.old_gems", .InternalId = "gems"}}}};
  FillableConfigsProvider _fillable;
  std::unique_ptr<Engine::World> _world;
  ServerMessageDispatcher& _server = ManagerFactory::Get<NetworkAdapterFactory>().ServerDispatcher();
  std::vector<std::string> _happened;
  Engine::Subscriptions _subscriptions;
};

TEST_F(ProductPurchaseManagerTest, SellsWhatTheStoreAndThePlayerAgreeTo) {
  ProductPurchaseManager& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  purchases.SetWorld(*_world);
  EXPECT_EQ(purchases.PriceOf("gems"), std::nullopt);
  Run(3);
  EXPECT_EQ(purchases.PriceOf("gems"), "$1.99");
  EXPECT_THAT(_application.GetServiceCalls().Log()->Lines("ProductStore.Start"),
              ElementsAre(AllOf(HasSubstr("store.gems"), HasSubstr("store.more_gems"))))
      << "the store knows only what it was told of";
  // The store's name of the product was changed from afar.
  _fillable.GetConfig<IAPProductConfig>()->Products[0].ProductId = "store.more_gems";
  EXPECT_EQ(purchases.PriceOf("gems"), "$9.99");
  _fillable.GetConfig<IAPProductConfig>()->Products[0].Type = ProductType::Subscription;
  EXPECT_EQ(purchases.PriceOf("gems"), std::nullopt) << "nobody knows for how many days";
  _fillable.GetConfig<IAPProductConfig>()->Products[0].Type = ProductType::Consumable;

  EXPECT_THAT(Buy("gems"), ElementsAre("bought gems", "grant gems"));
  purchases.Buy("gems");
  EXPECT_THAT(Buy("gems"), ElementsAre("failed 3", "grant gems"))
      << "A second tap while the first one's runs";
  EXPECT_THAT(Buy("tea"), ElementsAre("failed 0"));
  _application.GetServiceCalls().Set("ProductStore.Buy", {.How = Kind::Cancelled});
  EXPECT_THAT(Buy("gems"), ElementsAre("failed 1"));
  _application.GetServiceCalls().Set("ProductStore.Buy", {.How = Kind::Failure});
  EXPECT_THAT(Buy("gems"), ElementsAre("failed 2"));
}

TEST_F(ProductPurchaseManagerTest, EveryPhonesPriceCanBeRead) {
  const Engine::Application withFonts({ProjectFile("Content"), {}});
  const std::pair<Engine::StorePrice, std::string> prices[] = {
      {{"$4.99", 4'990'000, "USD"}, "$4.99"},
      {{"1\u202F990,00\u00A0Ft", 1'990'000'000, "HUF"}, "1\u202F990,00\u00A0Ft"},
      {{"฿49.00", 49'000'000, "THB"}, "฿49.00"},
      {{"\u200F٢٤٩٫٩٩ ج.م.\u200F", 249'990'000, "EGP"}, "EGP 249.99"},
      {{"৳২৪৯.৫০", 249'500'000, "BDT"}, "BDT 249.50"},
      {{"￥600", 600'000'000, "JPY"}, "JPY 600"},
      {{"د.ك. 1.375", 1'375'000, "KWD"}, "KWD 1.375"},
  };
  for (const auto& [price, text] : prices) EXPECT_EQ(PriceText(price), text);
}

TEST_F(ProductPurchaseManagerTest, GrantsWhatIsPaidAfterASilentStoreWasGivenUp) {
  ManagerFactory::Get<ProductPurchaseManager>().SetWorld(*_world);
  Run(3);
  _application.GetServiceCalls().Set("ProductStore.Buy", {.How = Kind::Waiting});
  EXPECT_THAT(Buy("gems"), IsEmpty());
  Run(300);
  EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("failed 4"));
  EXPECT_THAT(Buy("gems"), ElementsAre("failed 3")) << "he might pay twice";
  _application.GetServiceCalls().End("ProductStore.Buy", {});
  Run(1);
  EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("bought gems", "grant gems"));

  EXPECT_THAT(Buy("gems"), IsEmpty());
  Run(300);
  _application.GetServiceCalls().End("ProductStore.Buy", {.How = Kind::Cancelled});
  Run(1);
  EXPECT_THAT(_happened, ElementsAre("failed 4", "failed 1"));
}

TEST_F(ProductPurchaseManagerTest, LeavesAPaymentToTheAccountInWhoseSaveItWasBought) {
  Saves saves;
  ProductPurchaseManager& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  purchases.SetWorld(*_world);
  Run(3);
  // The player's parents have to agree.
  _application.GetServiceCalls().Set("ProductStore.Buy", {.How = Kind::Waiting});
  EXPECT_THAT(Buy("gems"), IsEmpty());
  saves.Owner = "ben";
  purchases.SetWorld(*_world);
  _application.GetServiceCalls().End("ProductStore.Buy", {});
  Run(1);
  EXPECT_THAT(_happened, IsEmpty());
  saves.Owner = "anna";
  purchases.SetWorld(*_world);
  Run(1);
  EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("bought gems", "grant gems"));

  saves.Owner = "ben";
  _application.GetServiceCalls().Set("ProductStore.Buy", {});
  const std::pair<const char*, std::vector<std::string>> notes[] = {
      {"gems of anna", {}},
      {"old_gems of anna", {}},
      {"old_gems of ben", {"grant gems"}},
      {"gems with bonus of anna", {}},
      {"gems with bonus of ben", {"grant gems and more"}},
      // Ordered before there was a real sign-in.
      {"gems of local-player", {"grant gems"}},
      {"a code of the store", {"grant gems"}},
  };
  for (const auto& [note, granted] : notes) {
    _application.GetServices().ProductStore->Buy("store.gems", note);
    Run(3);
    _application.GetServices().ProductStore->PaymentArrived.Publish();
    Run(1);
    EXPECT_EQ(std::exchange(_happened, {}), granted) << note;
  }
}

TEST_F(ProductPurchaseManagerTest, BringsWhatIsOwnedForEverToEachAccount) {
  Saves saves;
  ManagerFactory::Get<ProductPurchaseManager>().SetWorld(*_world);
  Run(3);
  EXPECT_THAT(Buy("no_ads"), ElementsAre("bought no_ads", "grant no_ads"));
  for (const char* const owner : {"ben", "anna"}) {
    EXPECT_FALSE(Deliver()) << "only who pays reads thanks";
    saves.Owner = owner;
    ManagerFactory::Get<ProductPurchaseManager>().SetWorld(*_world);
    Run(1);
    EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("grant no_ads")) << owner;
  }
}

TEST_F(ProductPurchaseManagerTest, GrantsWhatWasNotPaidForInTheGame) {
  ProductPurchaseManager& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  Engine::ProductStore& store = *_application.GetServices().ProductStore;
  purchases.SetWorld(*_world);
  Run(3);
  for (const char* const product : {"store.gems", "store.old_gems"}) {
    for (const char* const note : {"", "a code of the store"}) {
      SCOPED_TRACE(std::string(product) + note);
      store.Buy(product, note);
      Run(3);
      EXPECT_THAT(_happened, IsEmpty());
      store.PaymentArrived.Publish();
      Run(0.1);
      EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("grant gems"));
      EXPECT_TRUE(Deliver());
      EXPECT_FALSE(purchases.TakeNews());
    }
  }

  EXPECT_THAT(Buy("gems"), ElementsAre("bought gems", "grant gems"));
  EXPECT_FALSE(Deliver()) << "he has just seen it";
  // The store tells of the payment before it answers the order.
  _application.GetServiceCalls().Set("ProductStore.Buy", {.How = Kind::Waiting});
  EXPECT_THAT(Buy("gems"), IsEmpty());
  _application.GetServiceCalls().Set("ProductStore.Buy", {});
  store.Buy("store.gems", "gems");
  Run(3);
  store.PaymentArrived.Publish();
  Run(1);
  EXPECT_THAT(_happened, IsEmpty());
  Run(300);
  EXPECT_THAT(_happened, ElementsAre("failed 4", "grant gems")) << "but it does not wait for ever";
  EXPECT_TRUE(Deliver());
}

TEST_F(ProductPurchaseManagerTest, HasAPriceForAllThatTheGameSells) {
  std::map<std::string, Engine::StoreProduct> sold;
  Engine::ReadJsonFile(ProjectFile("Content/services/Products.json"), sold);
  Engine::Assets assets(ProjectFile("Content"));
  const std::shared_ptr<GameConfig> config = LoadGameConfig(assets);
  for (const ProductData& product : config->DefaultIAPConfig.Products)
    EXPECT_TRUE(sold.contains(product.ProductId))
        << product.ProductId << " is not in Content/services/Products.json";
}

TEST_F(ProductPurchaseManagerTest, APaymentIsAskedForUntilItIsDelivered) {
  ProductPurchaseManager& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  purchases.SetWorld(*_world);
  Run(3);
  purchases.Reset();
  EXPECT_THAT(Buy("gems"), IsEmpty()) << "no map is played";
  purchases.SetWorld(*_world);
  Run(1);
  EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("bought gems", "grant gems"));

  // The map ended before the server could answer.
  purchases.SetWorld(*_world);
  Run(1);
  EXPECT_THAT(std::exchange(_happened, {}), ElementsAre("grant gems"));

  const auto& open = _application.GetServices().ProductStore->OpenPayments();
  ASSERT_THAT(open, SizeIs(1));
  ManagerFactory::Get<NetworkAdapterFactory>().ServerAdapter().ServerSendMessage(
      ProductDeliveredNetworkMessage{open[0].Id});
  DeliverAll(ManagerFactory::Get<NetworkAdapterFactory>().ClientDispatcher());
  EXPECT_THAT(open, IsEmpty());
  purchases.SetWorld(*_world);
  Run(1);
  EXPECT_THAT(_happened, IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Client

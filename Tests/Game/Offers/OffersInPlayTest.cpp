#include <gmock/gmock.h>

#include "App/Client/Offers/DynamicOfferButtonsPanel.h"
#include "App/Client/Offers/HUDOfferButtonView.h"
#include "App/Client/Offers/LimitedOfferManager.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Offers/RunningOffers.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/Foldable.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Shop/Offers.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Shop/OfferConfig.h"
#include "KW/Common/TransformExtensions.h"
#include "Tests/Game/GameDays.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Kind = Engine::ServiceEnding::Kind;
using testing::ElementsAre;

// Their own, whatever the shop offers today. Each begins with the token of its name, but for the last.
const ItemAmounts Goods = {{.ItemType = ItemType::Wood, .Amount = 5}};
const std::vector<OfferConfig> Offers = {
    {.InternalId = "crate",
     .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "crate"}},
     .Rewards = Goods,
     .DurationInHours = 24},
    {.InternalId = "armour",
     .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "armour"}},
     .PossibleShowTriggerData = {{OfferShowTriggerType::OnStarted}},
     .ConditionsOffData = {{{.ItemType = ItemType::Skin, .Amount = 2}}},
     .Rewards = Goods,
     .DurationInHours = 24},
    {.InternalId = "greeting",
     .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "greeting"}},
     .Rewards = Goods,
     .DurationInHours = 24},
    {.InternalId = "next",
     .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "greeting"}},
     .Rewards = Goods,
     .DurationInHours = 24,
     .IsRepeatable = true}};

class OffersInPlay : public testing::Test {
 protected:
  OffersInPlay() : _game(_folder.Path()) {
    _game.Design().ShopConfig.Offers = Offers;
    // The store sells them in the place of other goods.
    auto& sold = ManagerFactory::Get<DesignData>().FillableConfigs.GetConfig<IAPProductConfig>()->Products;
    for (size_t i = 0; i < Offers.size(); ++i) sold.at(i).InternalId = Offers[i].InternalId;
    EXPECT_TRUE(_game.Play());
  }

  void Give(const ItemAmount& item) {
    ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(Server::Transaction::Gain(item));
    _game.Wait(1);
  }
  void Start(const std::string& token) { Give({ItemType::Token, TokenRegistry::GetIntToken(token)}); }

  // The offers that have a button in the HUD.
  std::vector<std::string> Shown() {
    std::vector<std::string> ids;
    const auto& panel = *ManagerFactory::Get<Client::UIManager>().Find<Client::DynamicOfferButtonsPanel>();
    for (const Engine::SceneObject* const button : KW::EnumerateChildren(panel.Object())) {
      if (!button->IsActive()) continue;
      const Engine::Entity offer = button->Find<Client::HUDOfferButtonView>()->Offer();
      ids.push_back(_game.Client()->At<C_OfferConfig>(offer).Config->InternalId);
    }
    return ids;
  }

  Engine::TemporaryFolder _folder;
  GameRun _game;
};

TEST_F(OffersInPlay, TheNextOneGetsItsButtonSomeTimeAfterAPurchase) {
  Start("greeting");
  EXPECT_THAT(Shown(), ElementsAre("greeting"));
  Engine::World& client = *_game.Client();
  const OfferConfig& greeting = *client.At<C_OfferConfig>(FindOffer(client, "greeting")).Config;
  ManagerFactory::Get<Client::LimitedOfferManager>().BuyOffer(greeting, {}, {});
  ASSERT_TRUE(_game.Until([&] {
    const std::vector<Engine::Entity> running = Client::GetRunningOffers(client);
    return running.size() == 1 && running[0] == FindOffer(client, "next");
  }));
  _game.Wait(9);
  EXPECT_THAT(Shown(), ElementsAre());
  _game.Wait(2);
  EXPECT_THAT(Shown(), ElementsAre("next"));
}

TEST_F(OffersInPlay, HaveAButtonOneAtATimeHoweverQuicklyTheyAreBought) {
  const auto buy = [this](const std::string& offer) {
    const Engine::Entity entity = FindOffer(*_game.Client(), offer);
    ManagerFactory::Get<Client::LimitedOfferManager>().BuyOffer(
        *_game.Client()->At<C_OfferConfig>(entity).Config, {}, {});
    _game.Wait(5);
  };
  Start("greeting");
  Start("armour");
  EXPECT_THAT(Shown(), ElementsAre("greeting"));
  buy("greeting");
  EXPECT_THAT(Shown(), ElementsAre("armour"));
  buy("armour");
  EXPECT_THAT(Shown(), ElementsAre());
  _game.Wait(7);
  EXPECT_THAT(Shown(), ElementsAre("next"));
}

TEST_F(OffersInPlay, OpenOnceThePlayerIsFree) {
  auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  const auto isOpen = [&windows] { return windows.IsOpened<Client::OfferPopup>(); };
  ASSERT_TRUE(_game.Until(
      [] { return ManagerFactory::Get<Client::ClientGameManager>().State.IsStartSequenceFinished; }));
  windows.Open<Client::ShopWindow>();
  Start("armour");
  Engine::World& server = *_game.App.GetWorlds().Find("ServerWorld");
  Server::SetQuestState(server, server.SingleEntity<C_ActiveQuestTag>(), QuestState::Completed);
  _game.Wait(1);
  EXPECT_FALSE(isOpen()) << "over the shop";
  windows.Close<Client::ShopWindow>();
  _game.Wait(3);
  EXPECT_FALSE(isOpen()) << "over the reward of his quest";
  ASSERT_TRUE(_game.Travel("raid01", "landing"));
  _game.Wait(3);
  EXPECT_FALSE(isOpen()) << "on a raid";
  ASSERT_TRUE(_game.Travel("planet02", "start"));
  _game.Wait(3);
  EXPECT_FALSE(isOpen());
  _game.Tap("Reward/Collect");
  EXPECT_TRUE(_game.Until(isOpen, 10));
}

class OffersInTheShop : public OffersInPlay {
 protected:
  void OpenShop() {
    auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    windows.CloseAll(KW::Window::Leaving::AtOnce);
    windows.Open<Client::ShopWindow>({.ScrollTo = ShopBlockType::LimitedOffers});
    _game.Wait(1.5);
  }
  std::string BuyButton(int card) { return fmt::format("Blocks/LimitedOffers/Offers/{}/Buy", card); }
  bool IsGone(int card) {
    return _game.App.GetInterface()
        .FindElement(BuyButton(card))
        .FindInParents<Client::Foldable>()
        ->IsFolded();
  }
  // False when nothing was ordered.
  bool EndOrder(Kind how) { return _game.App.GetServiceCalls().End("ProductStore.Buy", {.How = how}); }
};

TEST_F(OffersInTheShop, LeaveItWhenPointlessOnceThePlayerDoesNotPay) {
  Start("armour");
  OpenShop();
  _game.Set("ProductStore.Buy", Kind::Waiting);
  _game.Tap(BuyButton(1));
  Give({ItemType::Skin, 2});
  EXPECT_FALSE(IsGone(1));
  EXPECT_TRUE(EndOrder(Kind::Cancelled));
  _game.Wait(1);
  EXPECT_TRUE(IsGone(1));
}

TEST_F(OffersInTheShop, AreSoldOnceWhenTheShopIsOpenedAnewMeanwhile) {
  Start("armour");
  OpenShop();
  _game.Set("ProductStore.Buy", Kind::Waiting);
  _game.Tap(BuyButton(1));
  // Its card stands before the other.
  Start("crate");
  OpenShop();
  EXPECT_TRUE(EndOrder(Kind::Success));
  _game.Wait(0.5);
  // At once, before the card has gone.
  _game.Tap(_game.App.GetInterface().FindTapPoint(BuyButton(2)));
  EXPECT_FALSE(EndOrder(Kind::Success));
  EXPECT_TRUE(_game.Until([this] { return IsGone(2); }));
  EXPECT_FALSE(IsGone(1));
}

TEST_F(OffersInTheShop, LeaveItOpenWhenTheyArePaidForLate) {
  Start("armour");
  OpenShop();
  _game.Set("ProductStore.Buy", Kind::Waiting);
  _game.Tap(BuyButton(1));
  // The player's parents have to agree.
  _game.Wait(100);
  EXPECT_FALSE(IsGone(1));
  EXPECT_TRUE(EndOrder(Kind::Success));
  _game.Wait(1);
  EXPECT_TRUE(IsGone(1));
  EXPECT_TRUE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::ShopWindow>());
}

TEST_F(OffersInTheShop, CloseItWhenTheyAreBoughtAboveIt) {
  Start("crate");
  OpenShop();
  auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::OfferPopup>({.Offer = FindOffer(*_game.Client(), "crate")});
  _game.Wait(1);
  _game.Tap("OfferPopup/Buy");
  EXPECT_TRUE(_game.Until([&] { return windows.OpenedCount() == 0; }, 5));
}

using OffersAtStart = GameDays;

TEST_F(OffersAtStart, OneOpensAlsoWhileAnotherHasTheButton) {
  Update("config/ShopConfig.json", [](Engine::JsonValue& shop) {
    auto& offers = *shop["Offers"].As<Engine::JsonValue::List>();
    for (int i = 0; i < 3; ++i) {
      offers.at(i)["StartTriggersData"] =
          Engine::ParseJson(R"([{"TriggerType": "TokenAdded", "Value": "offer_settler_trigger"}])");
      offers[i]["PossibleShowTriggerData"] = Engine::ParseJson(i ? R"([{"TriggerType": "OnLaunch"}])" : "[]");
      offers[i]["Rewards"] = Engine::ParseJson(i ? R"([{"ItemType": "Skin", "Amount": 2}])" : "[]");
    }
  });
  StartAfter(0);
  GiveToken("offer_settler_trigger");
  StartAfter(0);
  const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  ASSERT_TRUE(_game->Until([&] { return windows.IsOpened<Client::OfferPopupWithSkin>(); }, 10));
  _game->Wait(1);
  _game->Tap("OfferPopupWithSkin/Close");
  _game->Wait(3);
  EXPECT_EQ(windows.OpenedCount(), 0u);
}

}  // namespace
}  // namespace Varnholt

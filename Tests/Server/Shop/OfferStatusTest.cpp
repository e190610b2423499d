#include "App/Server/Offers/OfferStatus.h"

#include <gmock/gmock.h>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Server/Offers/ServerOffersTokenTriggersManager.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum OfferStatusType;
using testing::ElementsAre;
using testing::IsEmpty;

// "crate" waits for the token "new", "sequel" follows it. A hat makes either pointless.
struct OfferContent : SmallContent {
  OfferContent() {
    const std::vector<ConditionOffData> hat{{{ItemType::Token, 0, "hat"}}};
    Config.ShopConfig.Offers = {{.InternalId = "sequel",
                                 .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "crate"}},
                                 .ConditionsOffData = hat},
                                {.InternalId = "crate",
                                 .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "new"}},
                                 .ConditionsOffData = hat,
                                 .DurationInHours = 1}};
  }
};

struct OfferStatus : testing::Test {
  OfferStatus() {
    AddSystems<CoreLogicGroup, S_CooldownUpdate>(Game.Server.World);
    AddOfferStatus(Game.Server.World);
    Game.Step();
    Triggers.SetWorld(Game.Server.World);
    _changes = Game.Network.ClientDispatcher().Subscribe<ResponseOfferChangedStatusNetworkMessage>(
        [this](const auto& message) {
          Heard.push_back(message->InternalId + " " + Engine::EnumName(message->Status));
        });
  }

  std::vector<std::string> After(double seconds = 0) {
    Game.Step(seconds);
    Game.Settle();
    return std::exchange(Heard, {});
  }
  void Give(const char* token) {
    Game.Server.HeroInventory().AddItem(ItemType::Token, TokenRegistry::GetIntToken(token));
  }

  OfferContent Content;
  TestGame Game{Content};
  ServerOffersTokenTriggersManager Triggers;
  std::vector<std::string> Heard;

 private:
  Engine::Subscription _changes;
};

TEST_F(OfferStatus, OneOfferLeadsToTheNext) {
  EXPECT_THAT(After(), IsEmpty());
  Give("new");
  EXPECT_THAT(After(), ElementsAre("crate InProgress"));
  EXPECT_THAT(After(3000), IsEmpty());
  EXPECT_THAT(After(601), ElementsAre("crate Finished", "sequel InProgress"));
  EXPECT_THAT(After(1e6), IsEmpty()) << "the sequel has no end";

  Game.Server.World.Enable<C_PurchasedOfferTag>(FindOffer(Game.Server.World, "sequel"));
  EXPECT_THAT(After(), ElementsAre("sequel WaitingForStart"));
}

// Whatever else it brings, and without a word of that in the data.
TEST(OfferRewards, AreNotSoldToWhoHasThem) {
  SmallContent content;
  content.Config.SkinsConfig.Configs = {
      {.Id = 0}, {.Id = 1}, {.Id = 2, .InGamePriceUnlock = {ItemType::Wood, 5}}};
  TestGame game(content);
  game.Step();
  Engine::World& world = game.Server.World;
  const ItemAmountSerializable wood{ItemType::Wood, 5}, hat{ItemType::Token, 0, "hat"},
      scarf{ItemType::Token, 0, "scarf"};
  const std::vector<std::pair<ItemAmounts, bool>> offers{{{wood, {ItemType::Skin, 1}}, true},
                                                         {{wood, {ItemType::Axe, 1}}, true},
                                                         {{{ItemType::Experience, 1}}, true},
                                                         {{wood, {ItemType::Experience, 1}}, false},
                                                         {{hat}, true},
                                                         {{{ItemType::Experience, 1}, scarf}, false},
                                                         // He gets the price of the outfit.
                                                         {{{ItemType::Skin, 2}}, false},
                                                         // The token only tells that he has bought it before.
                                                         {{wood, hat}, false},
                                                         {{{ItemType::Axe, 2}}, false}};
  const auto isOff = [&](const ItemAmounts& rewards) {
    return IsOfferSwitchedOff(world, OfferConfig{.Rewards = rewards});
  };
  for (const auto& [rewards, isPointless] : offers) EXPECT_FALSE(isOff(rewards));
  game.Server.HeroInventory().AddItem(ItemType::Axe, 1);
  // Nobody rises any higher.
  game.Server.HeroInventory().AddItem(ItemType::HeroLevel, 3);
  game.Server.HeroInventory().AddItem(ItemType::Token, TokenRegistry::GetIntToken("hat"));
  world.Single<C_Skins>().Ids = {1, 2};
  for (const auto& [rewards, isPointless] : offers)
    EXPECT_EQ(isOff(rewards), isPointless) << rewards.back().ToString();
}

TEST_F(OfferStatus, NobodyIsOfferedWhatHeHas) {
  Give("new");
  After();
  Give("hat");
  EXPECT_THAT(After(), testing::UnorderedElementsAre("sequel Finished", "crate Finished"));
  Give("new");
  EXPECT_THAT(After(), IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Server

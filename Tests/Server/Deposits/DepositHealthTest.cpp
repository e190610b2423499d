#include "App/Server/Deposits/DepositHealth.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Server/Saves/EntityRecords.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(DepositHealth, IsTakenOverSavedAndToldWhenNothingIsLeft) {
  SmallContent content;
  content.Map.ResourceDeposits.resize(1);
  TestGame game(content);
  AddDepositHealth(game.Server.World);
  game.Step();
  std::vector<int> usedUp;
  const Engine::Subscription subscription =
      game.Server.Events.Subscribe<FullyGatherNonRecoverableDepositEvent>(
          [&](const auto& event) { usedUp.push_back(event.Id); });
  const Engine::Entity tree = game.Server.World.SingleEntity<C_ResourceDepositTag>();
  const int id = game.Server.World.At<C_EntityId>(tree).EntityId;

  game.SendToServer(DepositHealthPointChangedNetworkMessage{-77, 1, 0, 1});
  game.SendToServer(DepositHealthPointChangedNetworkMessage{id, 2.5f, 0.25f, 2});
  game.Settle();
  EXPECT_EQ(game.Server.World.At<C_HealthPoints>(tree).HealthPoints, 2.5f);
  EXPECT_EQ(game.Server.World.At<C_ResourceDepositPartialDamage>(tree).PartialDamage, 0.25f);
  EXPECT_EQ(game.Server.World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount, 2);
  EXPECT_THAT(usedUp, testing::IsEmpty());
  NonRecoverableDepositSerializable record;
  Fill(record, {game.Server.World, tree});
  EXPECT_EQ(record.RemainingResourceAmount, 2);
  EXPECT_EQ(record.MaxResourceAmount, 3);

  game.SendToServer(DepositHealthPointChangedNetworkMessage{id, 0, 0, 0});
  game.Settle();
  EXPECT_THAT(usedUp, testing::ElementsAre(1));
}

}  // namespace
}  // namespace Varnholt::Server

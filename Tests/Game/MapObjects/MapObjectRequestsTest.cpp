#include <gtest/gtest.h>

#include "App/Client/Hero/PositionReports.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Server/MapObjects/MapObjectRequests.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt {
namespace {

using namespace Common;

struct MapObjectRequests : testing::Test {
  MapObjectRequests() {
    Server::AddMapObjectRequests(Game.Server.World);
    Client::AddPositionReports(Game.Client.World);
    Game.Step();
    Game.Storage.Saved.clear();
  }

  FullMap Content;
  TestGame Game{Content};
};

TEST_F(MapObjectRequests, OnlyTheHeroIsWhereTheClientSays) {
  const Engine::Entity button = Game.Server.World.SingleEntity<C_InteractionButtonTag>();
  const glm::vec3 place = Game.Server.World.At<C_Transform>(button).Position;
  Game.Client.At<C_Transform>("HeroEntity").Position = {1, 0, 2};
  Game.SendToServer(ChangeObjectPositionNetworkMessage{
      .EntityId = Game.Server.World.At<C_EntityId>(button).EntityId, .Position = {9, 9, 9}});
  Game.SendToServer(ChangeObjectPositionNetworkMessage{.EntityId = 12345});
  Game.Step();
  Game.Step();
  EXPECT_EQ(Game.Server.At<C_Transform>("HeroEntity").Position, glm::vec3(1, 0, 2));
  EXPECT_EQ(Game.Server.World.At<C_Transform>(button).Position, place);
}

TEST_F(MapObjectRequests, AButtonIsUsedOnce) {
  const Engine::Entity button = Game.Server.World.SingleEntity<C_InteractionButtonTag>();
  const int id = Game.Server.World.At<C_EntityId>(button).EntityId;
  for (const int target : {id, id, 12345}) {
    Game.SendToServer(RequestInteractionWithButtonNetworkMessage{.EntityId = target});
  }
  Game.Step();
  EXPECT_TRUE(Game.Server.World.At<C_InteractionButtonData>(button).IsUsed);
  EXPECT_EQ(Game.Storage.Saved.size(), 1u);
}

}  // namespace
}  // namespace Varnholt

#include "App/Client/Teleports/TeleportationManager.h"

#include <gtest/gtest.h>

#include "App/Client/Session/ClientGameFSM.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Messages/SessionMessages.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct Teleports : testing::Test {
  Teleports() {
    ManagerFactory::Get<ClientGameManager>().SetSession(&Session);
    Game.Step();
    Manager.SetWorld(Game.Client.World);
  }
  ~Teleports() override { ManagerFactory::Instance().Clear(); }

  const C_Respawn& Respawn() { return Game.Client.At<C_Respawn>("HeroEntity"); }

  SmallContent Content;
  TestGame Game{Content};
  ClientGameFSM Session;
  TeleportationManager Manager;
};

TEST_F(Teleports, PlaceTheHeroOnHisMap) {
  const FullIdTag start = Content.Map.MapProperties.SpawnPoint;
  Manager.Teleport(start);
  EXPECT_EQ(Respawn().RequestedState, RespawnState::Placed);
  EXPECT_EQ(Respawn().SpawnPointId, start);
  EXPECT_FALSE(Session.GetData().IsMoveRequested);
}

TEST_F(Teleports, LeadToOtherMaps) {
  const FullIdTag target{"elsewhere", ObjectType::SpawnPoint, "gate"};
  Manager.Teleport(target);
  EXPECT_EQ(Respawn().RequestedState, RespawnState::DespawnJustStarted);
  EXPECT_EQ(Session.GetData().MapId, "elsewhere");
  EXPECT_EQ(Session.GetData().SpawnPoint, target);

  Game.SendToClient(ChangeMapRequestNetworkMessage{.MapId = "raid"});
  Game.Step();
  EXPECT_EQ(Session.GetData().MapId, "raid");
}

}  // namespace
}  // namespace Varnholt::Client

#include <gmock/gmock.h>
#include <unistd.h>

#include <thread>

#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/UdpAdapter/UdpAdapters.h"

namespace Varnholt::Common {
namespace {

class UdpAdapterTest : public testing::Test {
 protected:
  // Tests run side by side, each in a process of its own.
  const UdpSettings _settings{.Port = 20000 + getpid() % 20000, .ConnectionKey = "key of the test"};

  bool Until(const std::function<bool()>& isDone) {
    for (int i = 0; i < 5000 && !isDone(); ++i) {
      _server.Update();
      _client.Update();
      _onServer.Dispatch();
      _onClient.Dispatch();
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return isDone();
  }

  ServerMessageDispatcher _onServer;
  ClientMessageDispatcher _onClient;
  ServerNetworkAdapter _server{_onServer, _settings};
  ClientNetworkAdapter _client{_onClient, _settings};
  Engine::Subscriptions _subscriptions;
};

TEST_F(UdpAdapterTest, CarriesMessagesBothWays) {
  float damage = 0;
  bool isEstablished = false;
  _subscriptions += _server.OnConnectRequested.Subscribe(
      [this] { _server.ServerSendMessage(ConnectionEstablishedNetworkMessage{}); });
  _subscriptions += _onClient.Subscribe<ConnectionEstablishedNetworkMessage>([&](const auto&) {
    isEstablished = true;
    _client.ClientSendMessage(UnitDamageNetworkMessage{.TargetEntityId = 12, .Value = 3});
  });
  _subscriptions +=
      _onServer.Subscribe<UnitDamageNetworkMessage>([&](const auto& message) { damage += message->Value; });
  _client.Connect();
  EXPECT_TRUE(Until([&] { return damage > 0; }));
  EXPECT_TRUE(isEstablished);
  EXPECT_EQ(damage, 3);
}

TEST_F(UdpAdapterTest, SendsAwayWhoDoesNotKnowTheKey) {
  bool isLetIn = false;
  _subscriptions += _server.OnConnectRequested.Subscribe([&] { isLetIn = true; });
  UdpSettings wrong = _settings;
  wrong.ConnectionKey = "guess";
  ClientNetworkAdapter stranger(_onClient, wrong);
  stranger.Connect();
  bool wasConnected = false;
  EXPECT_TRUE(Until([&] {
    stranger.Update();
    wasConnected |= stranger.IsConnected();
    return wasConnected && !stranger.IsConnected();
  }));
  EXPECT_FALSE(isLetIn);
}

TEST_F(UdpAdapterTest, CutsOffWhoSaysNothing) {
  UdpHost silent("127.0.0.1", 0, nullptr);
  ENetAddress server{.port = static_cast<enet_uint16>(_settings.Port)};
  enet_address_set_host_ip(&server, "127.0.0.1");
  enet_host_connect(&silent.GetHost(), &server, 1, 0);
  bool wasConnected = false;
  const auto isCutOff = [&] {
    silent.Update();
    wasConnected |= silent.HasPeer();
    return wasConnected && !silent.HasPeer();
  };
  EXPECT_TRUE(Until(isCutOff));
  EXPECT_THROW(ServerNetworkAdapter(_onServer, {.Port = 0}), std::runtime_error);
}

}  // namespace
}  // namespace Varnholt::Common

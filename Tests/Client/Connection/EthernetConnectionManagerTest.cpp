#include "App/Client/Connection/EthernetConnectionManager.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

using testing::ElementsAre;

// Answers when the test says so.
class TestReachability final : public Engine::Reachability {
 public:
  explicit TestReachability(const Engine::MainThread& thread) : _thread(thread) {}
  Engine::Future<Engine::Done> Request(const std::string& address) override {
    Asked.push_back(address);
    Open.emplace_back(_thread);
    return Open.back().GetFuture();
  }
  std::vector<std::string> Asked;
  std::vector<Engine::Promise<Engine::Done>> Open;

 private:
  Engine::MainThread _thread;
};

class EthernetConnectionManagerTest : public testing::Test {
 protected:
  EthernetConnectionManagerTest() { _connection.Initialize(_reachability, {"a", "b"}); }

  // Ends all open requests and lets the answers arrive.
  void Answer(const std::vector<bool>& isReached) {
    for (size_t i = 0; i < isReached.size(); ++i) {
      if (isReached[i]) _reachability.Open[i].Succeed({});
    }
    _reachability.Open.clear();
    _application.RunFrame(0.1);
  }
  std::vector<std::string> AskedAfter(double seconds) {
    _application.RunFrame(seconds);
    _connection.UpdateState();
    return std::exchange(_reachability.Asked, {});
  }

  Engine::Application _application;
  TestReachability _reachability{_application.GetMainThread()};
  EthernetConnectionManager _connection;
  std::vector<bool> _told;
};

TEST_F(EthernetConnectionManagerTest, WatchesAsLongAsSomeoneListens) {
  EXPECT_THAT(AskedAfter(0.1), ElementsAre());
  const Engine::Subscription subscription = _connection.Subscribe([&](bool is) { _told.push_back(is); });
  EXPECT_THAT(AskedAfter(0.1), ElementsAre("a", "b"));
  EXPECT_THAT(AskedAfter(60), ElementsAre());
  EXPECT_FALSE(_connection.HasChecked());
  Answer({false, true});
  EXPECT_TRUE(_connection.HasChecked());
  EXPECT_TRUE(_connection.IsConnected());
  EXPECT_THAT(AskedAfter(10), ElementsAre());
  _connection.RequestCommonCheck();
  EXPECT_THAT(AskedAfter(0.1), ElementsAre("a", "b"));
  Answer({true, false});
  EXPECT_THAT(AskedAfter(60), ElementsAre("a", "b"));
  Answer({false, false});
  EXPECT_THAT(_told, ElementsAre(true, false));
}

TEST_F(EthernetConnectionManagerTest, AnswersAllWhoAskOnceTheFirstAddressIsReachedOrNoneIs) {
  const auto note = [&](bool isConnected) { _told.push_back(isConnected); };
  _connection.RequestCheck(note);
  _connection.RequestCheck(note);
  _reachability.Open[1].Succeed({});
  _application.RunFrame(0.1);
  EXPECT_THAT(_told, ElementsAre(true, true));
  // The late answer belongs to nobody.
  _connection.RequestCheck(note);
  Answer({false, false, false});
  _application.RunFrame(0.1);
  EXPECT_THAT(_told, ElementsAre(true, true, false));
  _connection.RequestCheck(note);
  _connection.Reset();
  Answer({true, true});
  EXPECT_EQ(_told.size(), 3u);
}

}  // namespace
}  // namespace Varnholt::Client

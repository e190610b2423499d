/*
 * Checks the queue between receiving and delivering messages, and the rule that a side only takes
 * messages meant for it. That rule is checked twice: at compile time for a typed subscription and
 * at run time for a packed message passed through the base class.
 */
#include "App/Common/Messages/MessageDispatcher.h"

#include <gtest/gtest.h>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {
namespace {

struct Ping {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int Number = 0;
};
struct Pong {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
};
struct OnlyServer {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
DESCRIBE(Ping, Number);
DESCRIBE(Pong);
DESCRIBE(OnlyServer);

// True if Subscribe compiles for this message, so a refusal can be asserted without breaking the
// build.
template <class Dispatcher, class Message>
concept Hears = requires(Dispatcher dispatcher) {
  dispatcher.template Subscribe<Message>(nullptr);
};
static_assert(Hears<ClientMessageDispatcher, Pong> && !Hears<ClientMessageDispatcher, OnlyServer>);

// Ping 1 queues a reply and then throws. The pong behind it must still arrive in the same
// Dispatch, while the reply, Ping 7, waits for the next one. That ping neither replies nor throws.
TEST(Messages, ArriveInOrderAndRepliesWaitForTheNextDelivery) {
  ClientMessageDispatcher client;
  std::vector<std::string> seen;
  Borrowed<Ping> kept;
  const Engine::Subscription pings = client.Subscribe<Ping>([&](const Borrowed<Ping>& ping) {
    seen.push_back("ping");
    kept = ping;
    if (ping->Number == 1) client.Receive(Pack(Ping{7}));
    if (ping->Number == 1) throw std::runtime_error("one fault");
  });
  const Engine::Subscription pongs =
      client.Subscribe<Pong>([&](const Borrowed<Pong>&) { seen.push_back("pong"); });
  client.Receive(Pack(Ping{1}));
  client.Receive(Pack(Pong{}));
  client.Dispatch();
  // Stops the test on a mismatch, since kept may be empty if no ping arrived and is dereferenced
  // next.
  ASSERT_EQ(seen, (std::vector<std::string>{"ping", "pong"}));
  // The borrowed message stays readable after its delivery has ended.
  EXPECT_EQ(kept->Number, 1);
  client.Dispatch();
  EXPECT_EQ(kept->Number, 7);
}

TEST(Messages, KnowTheirSide) {
  ClientMessageDispatcher client;
  AMessageDispatcher& any = client;
  EXPECT_THROW(any.Receive(Pack(OnlyServer{})), std::logic_error);
}

}  // namespace
}  // namespace Varnholt::Common

#include "Tests/Common/DeliverAll.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {
namespace {

struct LastMessage {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
};
DESCRIBE(LastMessage);

}  // namespace

void DeliverAll(AMessageDispatcher& dispatcher) {
  bool hasArrived = false;
  const Engine::Subscription last =
      dispatcher.Subscribe<LastMessage>([&](const Borrowed<LastMessage>&) { hasArrived = true; });
  dispatcher.Receive(Pack(LastMessage{}));
  // A road that loses messages fails the test instead of stopping it.
  for (int i = 0; i < 10 && !hasArrived; ++i) dispatcher.Dispatch();
}

}  // namespace Varnholt::Common

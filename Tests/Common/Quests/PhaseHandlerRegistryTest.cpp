/*
 * Checks that a handler is chosen by the run-time type of the phase config it is given, and that a
 * config without a registered handler throws.
 */
#include "App/Common/Quests/PhaseHandlerRegistry.h"

#include <gmock/gmock.h>

namespace Varnholt::Common {
namespace {

struct Phase {
  virtual ~Phase() = default;
};
struct Kills final : Phase {
  int Amount = 0;
};
struct Talk final : Phase {};

struct Handler {
  virtual ~Handler() = default;
  virtual int PointsToGet() const = 0;
};
// PhaseConfig ties the handler to its config type. The handler keeps only a pointer to the config,
// so the config must outlive it.
struct KillsHandler final : Handler {
  using PhaseConfig = Kills;
  void SetConfig(const Kills& config) { Config = &config; }
  int PointsToGet() const override { return Config->Amount; }
  const Kills* Config = nullptr;
};

TEST(PhaseHandlers, AreFoundByTheirDesignData) {
  PhaseHandlerRegistry<Phase, Handler> registry;
  registry.Register<KillsHandler>();
  Kills kills;
  kills.Amount = 3;
  EXPECT_EQ(registry.BuildHandler(kills)->PointsToGet(), 3);
  EXPECT_THROW(registry.BuildHandler(Talk()), VarnholtException);
}

}  // namespace
}  // namespace Varnholt::Common

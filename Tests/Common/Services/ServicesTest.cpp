#include <gtest/gtest.h>

#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {
namespace {

struct IRoad {
  virtual ~IRoad() = default;
};
struct Registry : IManager {};
struct ClientRegistry final : Registry, IClientResettableModule {
  using BaseService = Registry;
  void Reset() override { ++Resets; }
  int Resets = 0;
};
struct LocalRoad final : IRoad {
  using Interfaces = Types<IRoad>;
};
struct View final : IInjectable {
  void Inject(DiContext& services) override {
    ++Injections;
    Road = services.GetOrLog<IRoad>();
  }
  IRoad* Road = nullptr;
  int Injections = 0;
};

TEST(Managers, LiveOnceAndAreResetByKind) {
  ManagerFactory factory;
  ClientRegistry& client = factory.GetManager<ClientRegistry>();
  EXPECT_EQ(&client, &factory.GetManager<ClientRegistry>());
  EXPECT_NE(static_cast<Registry*>(&client), &factory.GetManager<Registry>());
  factory.ResetManagers<IServerResettableModule>();
  EXPECT_EQ(client.Resets, 0);
  factory.ResetManagers<IClientResettableModule>();
  EXPECT_EQ(client.Resets, 1);
}

TEST(Services, AreFoundByClassBaseAndOnlyInterface) {
  DiContext world;
  ClientRegistry registry;
  LocalRoad road, other;
  world.Add(registry);
  world.Add(road);
  EXPECT_EQ(world.Get<Registry>(), &registry);
  EXPECT_EQ(world.Get<IRoad>(), &road);
  EXPECT_EQ(world.Get<DiContext>(), &world);
  EXPECT_EQ(world.Get<View>(), nullptr);
  EXPECT_THROW(world.Need<View>(), std::logic_error);
  world.Add(other);
  EXPECT_THROW(world.Get<IRoad>(), std::logic_error);
  EXPECT_EQ(world.GetList<IRoad>().size(), 2u);
}

TEST(Services, AreHandedOutOnceInAWorld) {
  View view;
  LocalRoad road;
  DiContext first, second;
  first.Add(road);
  first.Inject(view);
  first.Inject(view);
  EXPECT_EQ(view.Injections, 1);
  EXPECT_EQ(view.Road, &road);
  second.Inject(view);
  EXPECT_EQ(view.Injections, 2);
  EXPECT_EQ(view.Road, nullptr);
}

}  // namespace
}  // namespace Varnholt::Common

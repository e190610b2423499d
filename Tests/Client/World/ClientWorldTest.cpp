#include "App/Client/World/ClientWorld.h"

#include <gtest/gtest.h>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_Change final : public Engine::System {
  void OnUpdate() override {
    ServicesOf(GetWorld())
        .Get<ChangesManager>()
        ->AppendChanges<CS_Statistic>(GetWorld().SingleEntity<CS_Statistic>());
  }
};

TEST(ClientWorld, HasServicesAndTellsOfTheChangesOfItsRulesInTheSameUpdate) {
  Engine::Application application;
  const std::unique_ptr<Engine::World> world = CreateClientWorld();
  AddSystems<CoreLogicGroup, S_Change>(*world);
  EXPECT_TRUE(world->Update());

  const Engine::Entity totals = world->SingleEntity<C_StatisticsContainerTag>();
  EXPECT_FALSE(world->IsEnabled<C_StatisticChangedTag>(totals));
  int changes = 0;
  const Engine::Subscription subscription =
      ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<CS_Statistic>(totals, [&] { ++changes; });
  EXPECT_TRUE(world->Update());
  EXPECT_EQ(changes, 1);
  ManagerFactory::Instance().Clear();
}

}  // namespace
}  // namespace Varnholt::Client

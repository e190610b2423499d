#include "App/Client/World/ClientWorld.h"

#include <gtest/gtest.h>

#include "App/Client/Ads/AdMediationManager.h"
#include "App/Client/Connection/EthernetConnectionManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/World/ClientServices.h"
#include "App/Client/World/ManagerSystems.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Settings/GameSettings.h"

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

struct ClientWorldTest : testing::Test {
  ClientWorldTest() {
    ManagerFactory::Get<ConfigManager>().Init(_config, _fromAfar);
    _world = CreateClientWorld();
  }
  ~ClientWorldTest() override { ManagerFactory::Instance().Clear(); }

  Engine::Application _application;
  GameConfig _config;
  FillableConfigsProvider _fromAfar;
  std::unique_ptr<Engine::World> _world;
};

TEST_F(ClientWorldTest, TellsOfTheChangesOfItsRulesInTheSameUpdate) {
  AddSystems<CoreLogicGroup, S_Change>(*_world);
  int changes = 0;
  const Engine::Subscription subscription =
      ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<CS_Statistic>(
          _world->SingleEntity<CS_Statistic>(), [&] { ++changes; });
  EXPECT_TRUE(_world->Update());
  EXPECT_EQ(changes, 1);
}

TEST_F(ClientWorldTest, GoesToTheManagersOnceItsMapIsComposed) {
  ClientStatisticsManager& statistics = *ServicesOf(*_world).Get<ClientStatisticsManager>();
  statistics.IncrementStatistic(StatisticType::PaymentCount);
  AddManagerSystems(*_world);
  EXPECT_TRUE(_world->Update());
  EXPECT_TRUE(_world->Single<CS_StatisticChange>().empty());

  const MapConfig map;
  _world->Add<C_CurrentMapConfig>(_world->Create("Map"), {&map});
  _world->Add<C_InterstitialShownTimes>(_world->Create("Ads"), {});
  _world->Add<C_HeroTag>(_world->Create("Hero"));
  EXPECT_TRUE(_world->Update());
  EXPECT_EQ(_world->Single<CS_StatisticChange>().size(), 1u);
}

TEST_F(ClientWorldTest, HasManagersThatAreReadyForTheGame) {
  InitClientManagers(std::make_shared<GameSettings>());
  bool isConnected = false;
  ManagerFactory::Get<EthernetConnectionManager>().RequestCheck([&](bool is) { isConnected = is; });
  for (int i = 0; i < 100; ++i) _application.RunFrame(0.1);
  EXPECT_TRUE(isConnected);
  EXPECT_TRUE(ManagerFactory::Get<AdMediationManager>().IsInitialized.Get());
}

}  // namespace
}  // namespace Varnholt::Client

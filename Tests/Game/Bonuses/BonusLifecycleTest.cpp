#include <gmock/gmock.h>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/Bonuses/S_BonusLifecycle.h"
#include "App/Common/Bonuses/BonusSystems.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Bonuses/BonusClocks.h"
#include "App/Server/Bonuses/ServerBonusManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"
#include "Tests/Common/DeliverAll.h"
#include "Tests/Common/RecordedStorage.h"

namespace Varnholt {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// A world with nobody but the hero.
template <class RegistryOfSide, class BonusesOfSide>
struct HeroWorld {
  explicit HeroWorld(const Engine::Clock& clock) : World("World", clock) {
    Services.Add(Registry);
    Services.Add(Bonuses);
    AddGroups<CoreLogicGroup, CleanupGroup>(World);
    AddSystems<CleanupGroup, S_UnregisterEntity>(World);
    AddBonusSystems(World);
    Bonuses.SetWorld(World);
    Registry.RegisterEntity(World, Hero, EntityRegistry::HeroEntityId);
    World.Add<C_HeroTag>(Hero);
    World.Add<CS_Bonuses>(Hero);
    World.Add<C_BonusesCleanupTag>(Hero);
    World.Add<C_MaxHP>(Hero);
    World.Add<C_CalculatableValueDirtyTag>(Hero);
  }

  auto HealthBonuses() { return World.template At<C_MaxHP>(Hero).BaseModifier; }

  Engine::World World;
  DiContext& Services = ServicesOf(World);
  RegistryOfSide Registry;
  BonusesOfSide Bonuses;
  Engine::Entity Hero = World.Create("Hero");
};

class BonusLifecycle : public testing::Test {
 protected:
  BonusLifecycle() {
    OnServer.Services.Add<IStorageManager>(Storage);
    OnServer.Services.Add(Pause);
    OnServer.Services.Add(_network.ServerAdapter());
    OnClient.Services.Add(_network.ClientDispatcher());
    Server::AddBonusClocks(OnServer.World);
    AddSystems<CoreLogicGroup, Client::S_BonusLifecycle>(OnClient.World);
  }

  void Give(double minutes, bool isSavable = true) {
    const Engine::DateTime end = Clock.UtcNow() + Engine::TimeSpan::FromMinutes(minutes);
    OnServer.Bonuses.AddBonusToEntity(OnServer.Hero,
                                      {.BonusType = BonusType::MaxHP_Absolute,
                                       .BonusFeatureType = BonusFeatureType::Skin,
                                       .BonusValue = 5,
                                       .BonusTargetTime = minutes > 0 ? end : Engine::DateTime(),
                                       .IsSavable = isSavable});
  }
  void Wait(double minutes) {
    Clock.BeginFrame(minutes * 60);
    EXPECT_TRUE(OnServer.World.Update());
    DeliverAll(_network.ClientDispatcher());
    EXPECT_TRUE(OnClient.World.Update());
  }

 private:
  NetworkAdapterFactory _network;

 protected:
  Engine::Clock Clock;
  RecordedStorage Storage;
  PauseStatusManager Pause;
  HeroWorld<ServerEntityRegistry, Server::ServerBonusManager> OnServer{Clock};
  HeroWorld<ClientEntityRegistry, Client::ClientBonusManager> OnClient{Clock};
};

TEST_F(BonusLifecycle, LastsEquallyLongOnBothSides) {
  Give(10);
  EXPECT_THAT(Storage.Saved, SizeIs(1));
  Wait(9);
  EXPECT_THAT(OnClient.HealthBonuses(), ElementsAre(5));

  // An ad of three minutes, during which the bonus would have ended.
  Pause.OnAdsStart();
  Wait(0);
  Wait(3);
  EXPECT_THAT(OnServer.HealthBonuses(), ElementsAre(5));
  Pause.OnAdsFinish();
  Wait(0);
  EXPECT_THAT(Storage.Saved, SizeIs(2));
  const auto end = OnClient.Bonuses.GetBonusTargetTime(BonusFeatureType::Skin, BonusType::MaxHP_Absolute);
  EXPECT_EQ((end - OnClient.World.GetClock().UtcNow()).Minutes(), 1);

  Wait(0.9);
  EXPECT_THAT(OnClient.HealthBonuses(), ElementsAre(5));
  Wait(0.1);
  EXPECT_THAT(OnServer.HealthBonuses(), IsEmpty());
  EXPECT_THAT(OnClient.HealthBonuses(), IsEmpty());
  EXPECT_THAT(Storage.DeletedBonuses, SizeIs(1));
}

TEST_F(BonusLifecycle, BeginsOnceTheAdThatBroughtItHasGone) {
  Pause.OnAdsStart();
  Wait(1);
  Give(1);
  Wait(0);
  Wait(2);
  Pause.OnAdsFinish();
  Wait(0);
  Wait(0.9);
  EXPECT_THAT(OnClient.HealthBonuses(), ElementsAre(5));
  Wait(0.2);
  EXPECT_THAT(OnClient.HealthBonuses(), IsEmpty());
}

TEST_F(BonusLifecycle, DoesNotGrowWhenTheClockIsSetAheadInAPause) {
  Give(10);
  Pause.PauseGame();
  Wait(0);
  Clock.SetUtc(Clock.UtcNow().AddDays(1));
  Pause.UnPauseGame();
  Wait(0);
  Clock.SetUtc(Clock.UtcNow().AddDays(-1));
  Wait(10);
  EXPECT_THAT(OnServer.HealthBonuses(), IsEmpty());
}

TEST_F(BonusLifecycle, LastsAsLongWhenAWrongClockIsSetRight) {
  // The device's clock was a quarter of an hour ahead, or behind, and is set right.
  for (const double quarter : {-900, 900}) {
    Give(30);
    Wait(5);
    Clock.SetUtc(Clock.UtcNow().AddSeconds(quarter));
    Wait(24.9);
    EXPECT_THAT(OnServer.HealthBonuses(), ElementsAre(5));
    Wait(0.2);
    EXPECT_THAT(OnClient.HealthBonuses(), IsEmpty());
  }
}

TEST_F(BonusLifecycle, NeverEndsWithoutAnEnd) {
  Give(0, false);
  Pause.OnAdsStart();
  Wait(1);
  Pause.OnAdsFinish();
  Wait(100000);
  EXPECT_THAT(OnClient.HealthBonuses(), ElementsAre(5));
  EXPECT_THAT(Storage.Saved, IsEmpty());
}

}  // namespace
}  // namespace Varnholt

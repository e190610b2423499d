#include "App/Client/Hero/HeroBusyManager.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct HeroIsBusy : testing::Test {
  HeroIsBusy() {
    World.Add<C_HeroTag>(_hero);
    World.Add<C_IsBusy>(_hero);
    World.Enable<C_IsBusy>(_hero, false);
    Manager.SetWorld(World);
  }
  ~HeroIsBusy() override { ManagerFactory::Instance().Clear(); }
  bool IsBusy() { return World.IsEnabled<C_IsBusy>(_hero); }

  Engine::Clock _clock;
  Engine::World World{"World", _clock};
  Engine::Entity _hero = World.Create("Hero");
  HeroBusyManager Manager;
  PauseStatusManager& Pause = ManagerFactory::Get<PauseStatusManager>();
};

TEST_F(HeroIsBusy, AsLongAsThereIsAReason) {
  EXPECT_FALSE(IsBusy());
  Manager.SetBusy(true);
  Pause.PauseGame();
  Pause.PauseGame();
  Manager.SetBusy(false);
  EXPECT_TRUE(IsBusy());
  Pause.OnAdsStart();
  Pause.UnPauseGame();
  EXPECT_TRUE(IsBusy());
  Pause.OnAdsFinish();
  EXPECT_FALSE(IsBusy());
}

TEST_F(HeroIsBusy, UntilABonusFromTheSaveEnds) {
  const Engine::Entity bonus = World.Create("Bonus");
  World.Add<C_BonusData>(bonus, {.BonusType = BonusType::BusyTime});
  Manager.SetWorld(World);
  EXPECT_TRUE(IsBusy());
  Manager.SetBusy(false);
  EXPECT_FALSE(IsBusy());
}

TEST_F(HeroIsBusy, NoLongerAfterAMapThatEndedInAPause) {
  Pause.PauseGame();
  Manager.Reset();
  Manager.SetWorld(World);
  EXPECT_TRUE(IsBusy());
  Pause.UnPauseGame();
  EXPECT_FALSE(IsBusy());
}

}  // namespace
}  // namespace Varnholt::Client

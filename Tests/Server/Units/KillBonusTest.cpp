#include "App/Server/Units/KillBonus.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Identity.h"
#include "Configs/Bonuses/BonusType.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(KillBonus, LastsLongerWithEachKill) {
  SmallContent content;
  content.Config.BonusesConfig.Bonuses = {
      {.BonusType = BonusType::MonsterKillGatherAdditional, .BonusTime = 20}};
  TestGame game(content);
  game.Step();
  Engine::World& world = game.Server.World;
  BonusManager& bonuses = game.Server.BonusManager;
  bonuses.AddBonusToEntity(game.Server.Find("HeroEntity"),
                           {.BonusType = BonusType::MonsterKillGather,
                            .BonusFeatureType = BonusFeatureType::Equipment,
                            .BonusValue = 1,
                            .BonusAdditionalData = std::make_shared<GearBonusAdditionalData>()});
  for (int kill = 0; kill < 3; ++kill) RewardKillByGear(world);

  const Engine::Entity bonus = bonuses.TryGetFeaturedBonusActivated(BonusFeatureType::Equipment,
                                                                    BonusType::MonsterKillGatherAdditional);
  ASSERT_TRUE(bonus);
  EXPECT_EQ(world.At<C_TargetTime>(bonus).TargetTime, game.Clock.UtcNow().AddSeconds(60));
  EXPECT_EQ(game.Storage.Saved.back(), bonus) << "a new start takes nothing away";
}

}  // namespace
}  // namespace Varnholt::Server

/*
 * Checks which reward each day gives when a cycle is generated, and that rewards collected earlier
 * are recognised. The lambda builds a new world for each call, so only the list of unique ids
 * received before differs between the two cases.
 */
#include "App/Common/DailyRewards/DayRewards.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Day 0 gives its unique skin until "u0" is in the list, then the common wood. Day 1 has no unique
// item, so it gives its common reward both times.
TEST(DayRewards, AUniqueRewardComesOnlyInOneCycle) {
  const DayRewardConfig first{0, {ItemType::Skin, 7}, {ItemType::Wood, 10}, "u0", "c0"};
  const DayRewardConfig second{1, {}, {ItemType::BonusFeature, 0, "twice"}, "u1", "c1"};
  Engine::Clock clock;
  const auto rewards = [&](const std::vector<std::string>& uniqueBefore) {
    const Engine::ObjectId saved = Engine::ObjectId::Make(clock.UtcNow());
    Engine::World world("World", clock);
    GenerateDayRewardEntities(world, {first, second}, uniqueBefore, {{saved, "c1"}}, true);
    std::vector<ItemAmount> items;
    for (auto [entity, reward, id] : world.Query<const C_DayReward, const C_ObjectId>()) {
      items.push_back(reward.ItemAmount);
      // The entity of a collected reward takes over the id from the save, while an uncollected one
      // must have another id.
      EXPECT_EQ(id.ObjectId == saved, reward.IsCollected);
    }
    EXPECT_THAT(GetCollectedRewardIds(world), testing::ElementsAre("c1"));
    return items;
  };
  // The config names the bonus by text with an amount of 0; the generated reward carries the
  // number of that text as its amount.
  const ItemAmount bonus{ItemType::BonusFeature, TokenRegistry::GetIntToken("twice")};
  EXPECT_THAT(rewards({}), testing::UnorderedElementsAre(ItemAmount{ItemType::Skin, 7}, bonus));
  EXPECT_THAT(rewards({"u0"}), testing::UnorderedElementsAre(ItemAmount{ItemType::Wood, 10}, bonus));
}

}  // namespace
}  // namespace Varnholt::Common

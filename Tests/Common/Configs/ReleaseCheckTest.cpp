#include "Configs/Checks/ReleaseCheck.h"

#include <gmock/gmock.h>

#include "Tests/Common/SmallContent.h"

namespace Varnholt::Common {
namespace {

// The last release has two maps with a chest on each.
struct Release : SmallContent {
  Release() {
    Map.Chests.emplace_back().FullIdTag.Id = "beach";
    Cave.Id = "cave";
    Cave.HexField = {Hex({0, 0})};
    Cave.Chests.emplace_back().FullIdTag.Id = "nook";
  }
  MapConfig& Cave = *Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
};

TEST(ReleaseCheck, NamesWhatPlayersWouldLose) {
  const Release last;
  Release next;
  std::swap(next.Map.Chests, next.Cave.Chests);
  EXPECT_THAT(FindMissingIds(next.Config, last.Config), testing::IsEmpty());

  next.Cave.Chests.clear();
  next.Map.ResourceDeposits[0].Id = 8;
  next.Map.HexField.pop_back();
  next.Config.SkinsConfig.Configs.clear();
  const std::string reason = ": the last release has it, and players lose what they have there";
  EXPECT_THAT(FindMissingIds(next.Config, last.Config),
              testing::ElementsAre("SkinsConfig: 0" + reason, "maps/map: hex 0_1" + reason,
                                   "maps/map: deposit 1" + reason, "maps/map: chest beach" + reason));
}

TEST(ReleaseCheck, NamesAMissingMapOnce) {
  const Release last;
  const SmallContent next;
  EXPECT_THAT(FindMissingIds(next.Config, last.Config),
              testing::Contains(testing::StartsWith("maps/cave")).Times(1));
}

}  // namespace
}  // namespace Varnholt::Common

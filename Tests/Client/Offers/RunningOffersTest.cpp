#include "App/Client/Offers/RunningOffers.h"

#include <gmock/gmock.h>

#include "App/Client/Offers/OfferSync.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;

struct RunningOffers : testing::Test {
  RunningOffers() {
    Content.Config.ShopConfig.Offers = {{.InternalId = "again", .DurationInHours = 1, .IsRepeatable = true},
                                        {.InternalId = "endless"},
                                        {.InternalId = "new", .DurationInHours = 1},
                                        {.InternalId = "old", .DurationInHours = 1}};
    AddOfferSync(Game.Client.World);
    Game.Step();
  }

  void Tell(const std::string& id, OfferStatusType status, int hour) {
    const Engine::DateTime time = Engine::DateTime::FromDate(2025, 3, 1, hour);
    Game.SendToClient(ResponseOfferChangedStatusNetworkMessage{
        .InternalId = id, .Status = status, .ChangeStatusTime = time, .StartTime = time});
    Game.Step();
  }
  std::vector<std::string> Running() {
    std::vector<std::string> ids;
    for (const Engine::Entity offer : GetRunningOffersByUrgency(Game.Client.World))
      ids.push_back(Game.Client.World.At<C_OfferConfig>(offer).Config->InternalId);
    return ids;
  }

  SmallContent Content;
  TestGame Game{Content};
};

TEST_F(RunningOffers, TheMostUrgentComeFirst) {
  int hour = 12;
  for (const char* const id : {"again", "endless", "old", "new"})
    Tell(id, OfferStatusType::InProgress, hour++);
  EXPECT_THAT(Running(), ElementsAre("old", "new", "endless", "again"));
  const Engine::Entity endless = Game.Client.Find("Offer endless");
  EXPECT_FALSE(Game.Client.World.IsEnabled<C_Cooldown>(endless));
  Tell("old", OfferStatusType::Finished, hour);
  EXPECT_THAT(Running(), ElementsAre("new", "endless", "again"));
}

}  // namespace
}  // namespace Varnholt::Client

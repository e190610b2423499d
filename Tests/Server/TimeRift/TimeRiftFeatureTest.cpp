#include "App/Server/TimeRift/TimeRiftFeature.h"

#include <gmock/gmock.h>

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum TieredBonusType;
using testing::ElementsAre;
using testing::IsEmpty;

// Health costs 5 and 10 shards. Speed has a second tier without a price, and a price without a tier.
struct TimeRift : testing::Test {
  TimeRift() {
    TimeRiftConfig& rift = Content.Config.FeaturesConfig.TimeRiftConfig;
    rift.EnableToken = "rift";
    const auto price = [](int tier, int amount) {
      return TieredBonusPriceConfig{tier, {.ItemType = ItemType::RiftShard, .Amount = amount}};
    };
    rift.TieredBonusPriceConfigs = {{TimeRiftHP, {price(1, 5), price(2, 10)}},
                                    {TimeRiftMoveSpeed, {price(1, 5), price(3, 5)}}};
    Content.Config.BonusesConfig.TieredBonuses = {
        {TimeRiftHP, {{.BonusType = BonusType::MaxHP_Absolute}, {{1, 3}, {2, 7}}}},
        {TimeRiftMoveSpeed, {{.BonusType = BonusType::MoveSpeed, .IsPercent = true}, {{1, 1.5f}, {2, 2}}}}};
    Game = std::make_unique<TestGame>(Content);
    Game->Server.Services.Add(Transactions);
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    AddTimeRiftFeature(Game->Server.World);
    Game->Step();
  }

  void Ask(std::vector<std::pair<TieredBonusType, int>> upgrades) {
    for (const auto& [family, tier] : upgrades)
      Game->SendToServer(RequestTimeRiftBonusUpgradeNetworkMessage{family, tier});
    Game->Settle();
  }
  int Shards() { return Game->Server.HeroInventory().GetItemAmount(ItemType::RiftShard); }
  std::vector<float> Bonuses() {
    std::vector<float> values;
    for (const BonusInfoData& bonus :
         GetAllBonusesFromEntity(Game->Server.World, Game->Server.Find("HeroEntity")))
      values.push_back(bonus.Value);
    return values;
  }

  SmallContent Content;
  std::unique_ptr<TestGame> Game;
  ServerTransactionManager Transactions;
};

TEST_F(TimeRift, SellsEachTierOnce) {
  Game->Server.HeroInventory().AddItem(ItemType::RiftShard, 17);
  Ask({{TimeRiftHP, 1}, {TimeRiftHP, 1}});
  EXPECT_EQ(Shards(), 12);
  EXPECT_THAT(Bonuses(), ElementsAre(3));
  Ask({{TimeRiftHP, 2}, {TimeRiftMoveSpeed, 1}});
  EXPECT_EQ(Shards(), 2) << "there was enough for one of both";
  EXPECT_THAT(Bonuses(), ElementsAre(7));
  Game->Server.HeroInventory().AddItem(ItemType::RiftShard, 20);
  Ask({{TimeRiftHP, 1},
       {TimeRiftHP, 3},
       {TimeRiftMoveSpeed, 2},
       {TimeRiftMoveSpeed, 3},
       {TimeRiftGatherSpeed, 1}});
  EXPECT_EQ(Shards(), 22) << "a lower tier, or one that lacks its price or its value";
  EXPECT_THAT(Bonuses(), ElementsAre(7));
}

TEST_F(TimeRift, BeginsOnceWithItsToken) {
  const auto isEnabled = [this] { return Game->Server.World.Single<C_TimeRiftFeatureData>().IsEnabled; };
  EXPECT_FALSE(isEnabled());
  Game->Storage = {};
  Game->Server.HeroInventory().AddDataItem(ItemType::Token, TokenRegistry::GetIntToken("rift"));
  Game->Settle();
  EXPECT_TRUE(isEnabled());
  EXPECT_EQ(Game->Storage.Saved.size(), 1u);
}

}  // namespace
}  // namespace Varnholt::Server

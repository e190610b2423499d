#include "App/Server/Shop/DailyDeals.h"

#include <gmock/gmock.h>

#include "App/Common/Items/Inventory.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/GameObjectConfigs.h"
#include "Configs/Shop/ShopDailyDealsConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

struct DailyDeals : testing::Test {
  C_ShopDailyDeals Generate() { return GenerateDailyDeals(Config, Objects, Hero, Chance, Clock); }

  ShopDailyDealsConfig Config{
      .Multiplier = 2, .PositionMultiplier = 4, .PriceStep = 10, .GeneratedPositions = 3, .FreePositions = 2};
  GameObjectConfigs Objects;
  Inventory Hero;
  Engine::Random Chance;
  Engine::Clock Clock;
};

TEST_F(DailyDeals, GiftsComeFirstAndTheRestCostsByTheStep) {
  Objects.ResourceDeposits = {{.Type = ResourceDepositType::Tree_01_01,
                               .ToolType = ToolType::Axe,
                               .ResourceType = ItemType::Wood,
                               .MaxAmount = 50}};
  Config.DailyDealFreeItems = {{ItemType::Gold, 5}};
  const std::vector<DailyDealItemContainer> withGold = Generate().ItemContainers;
  ASSERT_EQ(withGold.size(), 5u);
  EXPECT_EQ(withGold[1].Item, (ItemAmountSerializable{ItemType::Gold, 5}));

  Config.DailyDealFreeItems = {{.IsAmountMustBeGenerated = true}};
  const std::vector<DailyDealItemContainer> deals = Generate().ItemContainers;
  ASSERT_EQ(deals.size(), 5u);
  for (size_t i = 0; i < deals.size(); ++i) {
    EXPECT_EQ(deals[i].IsFreeSlot, i < 2);
    const int steps = deals[i].Price.Amount / Config.PriceStep;
    EXPECT_TRUE(i < 2 ? steps == 0 : 1 <= steps && steps < Config.PositionMultiplier) << steps;
    EXPECT_EQ(deals[i].Item.Amount, 100 * (i < 2 ? 1 : steps));
  }
}

TEST_F(DailyDeals, SellWhatTheHerosToolsAreMadeFor) {
  const auto gives = [](ItemType resource, int level) {
    return ResourceDepositTypeConfig{
        .ToolType = ToolType::Pickaxe, .MinToolLevel = level, .ResourceType = resource, .MaxAmount = 1};
  };
  Objects.ResourceDeposits = {gives(ItemType::Coraluma, 0), gives(ItemType::Verdelite, 2)};
  Config.ToolsLevelUp = 0;
  for (const auto& [tier, sold] :
       {std::pair(1, ItemType::Coraluma), {2, ItemType::Verdelite}, {9, ItemType::Verdelite}}) {
    Hero.AddItem(ItemType::Pickaxe, tier);
    for (const DailyDealItemContainer& deal : Generate().ItemContainers) EXPECT_EQ(deal.Item.ItemType, sold);
  }
}

TEST_F(DailyDeals, WithoutDepositsOnlyGiftsAreLeft) {
  Config.DailyDealFreeItems = {{ItemType::Gold, 5}};
  EXPECT_EQ(Generate().ItemContainers.size(), 2u);
}

TEST_F(DailyDeals, ChangeAtLocalMidnight) {
  Clock.SetZoneOffset(Engine::TimeSpan::FromHours(5));
  Clock.SetUtc(Engine::DateTime::FromDate(2025, 3, 1, 22));
  EXPECT_EQ(Generate().RefreshTime, Engine::DateTime::FromDate(2025, 3, 3));
}

}  // namespace
}  // namespace Varnholt::Server

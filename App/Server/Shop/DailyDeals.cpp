/*
 * Draws a new set of daily deals from the config, the hero's tools and chance. Free positions are
 * filled first: some hold a fixed item, others become a resource that is drawn later together with
 * the priced ones. The resources come from deposits whose level is close to that of the hero's axe
 * or pickaxe. The result is returned as a component, and the caller stores, sends and saves it.
 */
#include "App/Server/Shop/DailyDeals.h"

#include <algorithm>

#include "App/Common/Items/Inventory.h"
#include "Configs/GameObjectConfigs.h"
#include "Configs/Shop/ShopDailyDealsConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "KW/Common/RandomUtils.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

using Deposits = std::vector<const ResourceDepositTypeConfig*>;

Deposits DepositsFor(ToolType tool, int tier, const ShopDailyDealsConfig& config,
                     const GameObjectConfigs& objects) {
  Deposits deposits = objects.GetResourceDepositsByTool(tool, 0, tier + config.ToolsLevelUp);
  std::erase_if(deposits, [&](const ResourceDepositTypeConfig* deposit) {
    return std::ranges::count(config.ExcludedItems, deposit->Type) > 0;
  });
  // Measured after the excluded deposits are gone, so that they cannot raise the lower bound. With
  // tier 10, ToolsLevelDown 2 and a hardest deposit of 6, the bound is min(8, 6) = 6 and the
  // deposits of level 6 stay. A bound of 8 would leave none.
  int hardest = 0;
  for (const ResourceDepositTypeConfig* const deposit : deposits)
    hardest = std::max(hardest, deposit->MinToolLevel);
  // There may be better tools than any deposit asks for.
  const int least = std::min(tier - config.ToolsLevelDown, hardest);
  std::erase_if(deposits, [&](const auto* deposit) { return deposit->MinToolLevel < least; });
  return deposits;
}

Deposits DepositsForTools(const ShopDailyDealsConfig& config, const GameObjectConfigs& objects,
                          const Inventory& hero) {
  // Axe and pickaxe are filtered apart, each by its own tier. A strong axe therefore does not push
  // out the rocks that a weak pickaxe can break.
  Deposits deposits =
      DepositsFor(ToolType::Axe, hero.GetLastObtainedItemTier(ItemType::Axe), config, objects);
  const Deposits rocks =
      DepositsFor(ToolType::Pickaxe, hero.GetLastObtainedItemTier(ItemType::Pickaxe), config, objects);
  deposits.insert(deposits.end(), rocks.begin(), rocks.end());
  return deposits;
}

// Draws so many deposits in any order. If there are too few, some come again.
Deposits Draw(Deposits deposits, int count, Engine::Random& random) {
  // Must not be 0 when more deposits are needed, which the caller ensures. It stays fixed while
  // the list grows, so repeats are drawn from the original entries.
  const int known = static_cast<int>(deposits.size());
  while (static_cast<int>(deposits.size()) < count) deposits.push_back(deposits[random.Range(0, known)]);
  // Shuffling comes before the cut, so that chance decides which deposits are dropped when there
  // are too many.
  random.Shuffle(std::span(deposits));
  deposits.resize(count);
  return deposits;
}

}  // namespace

C_ShopDailyDeals GenerateDailyDeals(const ShopDailyDealsConfig& config, const GameObjectConfigs& objects,
                                    const Inventory& hero, Engine::Random& random,
                                    const Engine::Clock& clock) {
  C_ShopDailyDeals deals{
      .RefreshTime = clock.Now().Date().AddDays(1), .AdsViewTime = clock.UtcNow(), .IsRefreshTimeSet = true};
  int freeResources = 0;
  for (int i = 0; i < config.FreePositions && !config.DailyDealFreeItems.empty(); ++i) {
    const DailyDealFreeItemConfig& item = KW::GetRandomElement(random, config.DailyDealFreeItems);
    // Such an item gives no goods of its own. It just adds one free place to the draw of resources
    // below.
    if (item.IsAmountMustBeGenerated) {
      ++freeResources;
    } else {
      deals.ItemContainers.push_back({.Item = {item.ItemType, item.Amount}, .IsFreeSlot = true});
    }
  }

  const Deposits deposits = DepositsForTools(config, objects, hero);
  if (deposits.empty()) {
    EngineLoggerUtils::Error("DailyDeals", "The hero's tools gather nothing that could be sold");
    return deals;
  }
  for (const ResourceDepositTypeConfig* const deposit :
       Draw(deposits, freeResources + config.GeneratedPositions, random)) {
    // The first draws are the free ones: with 1 free resource and 3 generated positions, four are
    // drawn and the first costs nothing.
    const bool isFree = freeResources-- > 0;
    const int portions = isFree ? 1 : random.Range(1, config.PositionMultiplier);
    // Goods and price grow with the same portions. With 2 portions, Multiplier 3, MaxAmount 5 and
    // PriceStep 10, the deal is 30 pieces for 20 hard currency.
    DailyDealItemContainer deal{
        .Item = {deposit->ResourceType, portions * config.Multiplier * deposit->MaxAmount},
        .IsFreeSlot = isFree};
    if (!isFree) deal.Price = {ItemType::HardCurrency, portions * config.PriceStep};
    deals.ItemContainers.push_back(std::move(deal));
  }
  return deals;
}

}  // namespace Varnholt::Server

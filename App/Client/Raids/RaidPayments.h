#pragma once

#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the spending is called in reports, for each of the two currencies.
struct RaidSpending {
  Common::HardCurrencySpendType HardCurrency;
  Common::SkipitUseType Skipits;
};

// Whether the hero can pay. If so, the spending is reported; if not, he is offered more of the currency.
bool CanPayForRaid(Engine::World& world, const Common::ItemAmount& price, const RaidSpending& spending);

}  // namespace Varnholt::Client

#pragma once

#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the spending is called in reports, by the currency.
struct RaidSpending {
  Common::HardCurrencySpendType HardCurrency;
  Common::SkipitUseType Skipits;
};

// Whether the hero can pay; the spending is then reported. Otherwise he is offered more of the currency.
bool CanPayForRaid(Engine::World& world, const Common::ItemAmount& price, const RaidSpending& spending);

}  // namespace Varnholt::Client

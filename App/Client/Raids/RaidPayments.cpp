#include "App/Client/Raids/RaidPayments.h"

#include "App/Client/Shop/GetMorePopups.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

bool CanPayForRaid(Engine::World& world, const ItemAmount& price, const RaidSpending& spending) {
  if (!CanPayOrGetMore(world, price)) return false;
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  if (price.ItemType == ItemType::HardCurrency) {
    analytics.SendEvent(
        HardCurrencySpendParamContainer{.SpendType = spending.HardCurrency, .Amount = price.Amount});
  } else if (price.ItemType == ItemType::Skipit) {
    analytics.SendEvent(SkipitUseParamContainer{.SpendType = spending.Skipits, .Amount = price.Amount});
  }
  return true;
}

}  // namespace Varnholt::Client

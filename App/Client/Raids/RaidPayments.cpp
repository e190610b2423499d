#include "App/Client/Raids/RaidPayments.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Widgets/AdsButtonsView.h"
#include "App/Client/Widgets/TintMessage.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {

using namespace Common;

bool CanPayForRaid(Engine::World& world, const ItemAmount& price, const RaidSpending& spending,
                   const AdsButtonsView& buttons) {
  if (!GetHeroInventory(world).HasItemAmount(price)) {
    ShowTintMessage(buttons.PriceButton(),
                    ManagerFactory::Get<LocalizationManager>().GetUIText("not_enough_resources"));
    return false;
  }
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

#include "App/Client/DoubleGather/DoubleGatherPopup.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/DoubleGather/DoubleGatherTimer.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Widgets/PurchaseButtonsView.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Values.h"
#include "App/Common/DoubleGather/DoubleGatherRules.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(DoubleGatherPopup, .Inherits<WindowBase>().Optional("_factor"), _notActivePanel,
                        _activePanel, _factor, _purchaseButtonsView, _timerPanelView);

namespace {

ItemAmount Price() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().CommonPrices.AdsSkipPrice.ToItemAmount();
}

void ReportSpending(const ItemAmount& price) {
  const AnalyticsController& analytics = ManagerFactory::Get<AnalyticsController>();
  if (price.ItemType == ItemType::HardCurrency) {
    analytics.SendEvent(
        HardCurrencySpendParamContainer{HardCurrencySpendType::BonusDoubleYield, price.Amount});
  } else if (price.ItemType == ItemType::Skipit) {
    analytics.SendEvent(SkipitUseParamContainer{SkipitUseType::BonusDoubleYield, price.Amount});
  }
}

void RequestStart(PurchaseType paidWith) {
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      DoubleGatherRequestNetworkMessage{paidWith});
}

}  // namespace

void DoubleGatherPopup::OnOpened() {
  Engine::World& world = *GetWorld();
  if (_factor) {
    _factor->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString(
        "DoubleGather", "factor", {GetDoubleGatherConfig(world).BonusConfig.BonusValue}));
  }
  const float seconds = world.At<C_Duration>(world.SingleEntity<C_DoubleGatherFeature>()).Value;
  _purchaseButtonsView->SetReward(TimeShowFormatUtil::GetTimeString(seconds, 2));
  _purchaseButtonsView->SetPrice(Price());
  Subscriptions += _purchaseButtonsView->OnPurchase.Subscribe(
      [this](bool isPaid) { isPaid ? StartByCurrency() : StartByAds(); });
  OnFrame();
}

void DoubleGatherPopup::OnFrame() {
  if (!IsOpen() || !GetWorld()) return;
  const bool isActive = GetWorld()->Single<C_DoubleGatherFeature>().IsActive;
  _notActivePanel->SetActive(!isActive);
  _activePanel->SetActive(isActive);
  _purchaseButtonsView->HoldAdsUntil(GetDoubleGatherAdsTime(*GetWorld()));
  if (isActive) ShowDoubleGatherTime(*GetWorld(), *_timerPanelView);
}

void DoubleGatherPopup::StartByCurrency() {
  if (!CanPayOrGetMore(*GetWorld(), Price())) return;
  ReportSpending(Price());
  RequestStart(PurchaseType::HardCurrency);
  Close();
}

void DoubleGatherPopup::StartByAds() {
  // The ad ends after the popup has closed.
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds("double_yield_bonus", [] {
    ManagerFactory::Get<AnalyticsController>().SendEvent(EmptyParamContainer{"Ad_Rew_DoubleYield"});
    RequestStart(PurchaseType::Advertising);
  });
  Close();
}

}  // namespace Varnholt::Client

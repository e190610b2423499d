#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"

#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/RewardItemView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "Configs/Shop/Products.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(DailyRewardPurchasePopUp, .Inherits<WindowBase>(), _rewards, _buyButton);

void DailyRewardPurchasePopUp::OnOpened() {
  std::vector<ItemAmount> rewards;
  for (auto [entity, day] : GetWorld()->Query<const C_DayReward>()) {
    if (day.IsPaid) rewards.push_back(GetDayGift(*GetWorld(), day));
  }
  _rewards->Show<RewardItemView>(
      rewards, [](RewardItemView& view, const ItemAmount& reward) { view.SetData(reward); });
  _buyButton->Setup(std::string(GoldenPassProductId));
  _buyButton->SetInteractable(true);
  Subscriptions += _buyButton->Clicked.Subscribe([this] { Buy(); });
  // The pass may also have been paid for earlier, and be granted only now.
  Subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_DailyRewardCurrentCycle>(
      GetWorld()->SingleEntity<C_DailyRewardCurrentCycle>(), [this] {
        if (GetWorld()->Single<C_DailyRewardCurrentCycle>().CurrentCyclePurchased) Close();
      });
}

void DailyRewardPurchasePopUp::Buy() {
  // A second purchase would bring nothing.
  _buyButton->SetInteractable(false);
  ManagerFactory::Get<ProductPurchaseManager>().Buy(
      std::string(GoldenPassProductId), {}, [button = _buyButton](const PurchaseFailure& failure) {
        if (failure.IsFault())
          EngineLoggerUtils::Error("DailyRewardPurchasePopUp", "Purchase golden path failed ('{}'): {} -- {}",
                                   Engine::EnumName(failure.Reason), static_cast<int>(failure.Reason),
                                   failure.Message);
        if (button) button->SetInteractable(true);
      });
}

}  // namespace Varnholt::Client

#include "App/Client/Subscription/SubscriptionManager.h"

#include <algorithm>

#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;

bool SubscriptionManager::IsSubscriptionActive() const {
  return _world && _world->IsEnabled<C_SubscriptionActiveTag>(_world->SingleEntity<C_SubscriptionTag>());
}

bool SubscriptionManager::HasReward() const {
  if (!_world) return false;
  const C_SubscriptionInfo& info = _world->Single<C_SubscriptionInfo>();
  const Engine::DateTime today = _world->GetClock().Now().Date();
  return std::min(info.SubscriptionExpireDate.Date(), today) > info.DailyRewardReceivedLastTimeDate.Date();
}

bool SubscriptionManager::CanBeOpenedSubscriptionWindow() const {
  return _world && !IsSubscriptionActive() && !HasReward();
}

bool SubscriptionManager::HasOfferToken() const {
  return _world &&
         HasToken(*_world, _world->Single<C_SubscriptionConfig>().SubscriptionConfig->SubscriptionTokenShow);
}

void SubscriptionManager::TryShowOffer(SubscriptionWindowOpenType from) {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (CanBeOpenedSubscriptionWindow() && !windows.IsOpened<SubscriptionWindow>())
    windows.Open<SubscriptionWindow>({from});
}

}  // namespace Varnholt::Client

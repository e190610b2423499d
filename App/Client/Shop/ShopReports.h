#pragma once

#include "App/Adapter/NetworkAdapterFactory.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemAmount.h"
#include "Vocabulary/ItemType.h"

// What the shop tells the server and the analytics. The player may have closed the window or left the map by
// then.
namespace Varnholt::Client {

template <Common::Message T>
void AskServer(T message) {
  Common::ManagerFactory::Get<Common::NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      std::move(message));
}

template <class Event>
void TellAnalytics(const Event& event) {
  Common::ManagerFactory::Get<Common::AnalyticsController>().SendEvent(event);
}

// Reports hard currency that was spent, and nothing else. `what` says for what exactly, where the type alone
// does not say it.
inline void TellSpent(const Common::ItemAmount& price, Common::HardCurrencySpendType type,
                      const std::string& what = {}) {
  if (price.ItemType != Common::ItemType::HardCurrency) return;
  TellAnalytics(Common::HardCurrencySpendParamContainer{
      .SpendType = type, .Amount = price.Amount, .AdditionalData = what});
}

}  // namespace Varnholt::Client

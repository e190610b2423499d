/*
 * Answers questions about the subscription from the world's components, opens the offer, starts
 * the purchase and reports the store's record to the server. Without a world, before SetWorld or
 * after Reset, the questions give false or nothing and the actions do nothing. A purchase is
 * answered through one of two callbacks, which lead to TellAnalytics. The state itself is not
 * changed here: SendDataForSync only sends what AskStore finds.
 */
#include "App/Client/Subscription/SubscriptionManager.h"

#include <algorithm>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Subscription/SubscriptionDays.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The last day that the subscription covers, in local time.
Engine::DateTime LastDay(const Engine::SubscriptionRecord& record, const C_SubscriptionInfo& known,
                         const Engine::Clock& clock) {
  // An expiry on the 10th, local time, makes the 9th the last day. Without a date, a running
  // subscription known until the 5th gives the 8th if today is the 8th, and one known until the
  // 12th keeps the 12th.
  if (record.ExpiryDate) return clock.ToLocal(*record.ExpiryDate).AddDays(-1);
  // A running subscription covers today, even if the store does not say until when it runs.
  return record.IsRunning ? std::max(known.SubscriptionExpireDate, clock.Now().Date())
                          : known.SubscriptionExpireDate;
}

}  // namespace

bool SubscriptionManager::IsSubscriptionActive() const {
  return _world && _world->IsEnabled<C_SubscriptionActiveTag>(_world->SingleEntity<C_SubscriptionTag>());
}

bool SubscriptionManager::HasReward() const {
  return _world && CountSubscriptionDays(_world->Single<C_SubscriptionInfo>(), _world->GetClock().Now()) > 0;
}

// Rewards left over from an ended subscription also hold back the offer until they are claimed.
bool SubscriptionManager::CanBeOpenedSubscriptionWindow() const {
  return _world && !IsSubscriptionActive() && !HasReward();
}

bool SubscriptionManager::HasOfferToken() const {
  // The check of _world has to stay first, since Config dereferences it.
  return _world && !Config().ProductId.empty() && HasToken(*_world, Config().SubscriptionTokenShow);
}

void SubscriptionManager::TryShowOffer(SubscriptionWindowOpenType from) {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (HasOfferToken() && CanBeOpenedSubscriptionWindow() && !windows.IsOpened<SubscriptionWindow>())
    windows.Open<SubscriptionWindow>({from});
}

void SubscriptionManager::BuySubscription(SubscriptionWindowOpenType from) {
  if (!_world) return;
  ManagerFactory::Get<ProductPurchaseManager>().Buy(
      Config().ProductId,
      [this, from](const std::string&) {
        ManagerFactory::Get<UIManager>().Windows.Open<SubscriptionActivatedWindow>();
        TellAnalytics(from, std::nullopt);
      },
      [this, from](const PurchaseFailure& failure) {
        // Without an answer from the store, the purchase may still end either way.
        if (failure.Reason != PurchaseFailure::Kind::NoAnswer) TellAnalytics(from, failure.Message);
      });
}

// No failure means that the purchase succeeded; otherwise its text goes along as the reason.
void SubscriptionManager::TellAnalytics(SubscriptionWindowOpenType from,
                                        const std::optional<std::string>& failure) const {
  // Checked again, as the answer from the store can come after Reset.
  if (!_world || from == SubscriptionWindowOpenType::None) return;
  ManagerFactory::Get<AnalyticsController>().SendEvent(SubscriptionActivateButtonEventParamContainer{
      .Source = from,
      .ShowsCount = _world->Single<C_SubscriptionShowCounter>().ShowCounter,
      .WasBought = !failure,
      .FailedReason = failure.value_or("")});
}

std::optional<Engine::SubscriptionRecord> SubscriptionManager::AskStore() const {
  if (!_world) return std::nullopt;
  return ManagerFactory::Get<ProductPurchaseManager>().FindSubscription();
}

void SubscriptionManager::SendDataForSync() const {
  if (!_world) return;
  // Sent as it is when the store gives no record. With one, the whole message is replaced, so
  // IsLocalCheck falls back to its default.
  SubscriptionIAPDataNetworkMessage message{.IsLocalCheck = true};
  if (const std::optional<Engine::SubscriptionRecord> record = AskStore()) {
    const Engine::Clock& clock = _world->GetClock();
    // A record without a purchase date sends a default DateTime, converted to local time like a
    // real one.
    message = {.IsSubscribed = record->IsRunning,
               .SubscriptionPurchaseDate = clock.ToLocal(record->PurchaseDate.value_or(Engine::DateTime())),
               .SubscriptionExpireDate = LastDay(*record, _world->Single<C_SubscriptionInfo>(), clock)};
  }
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(std::move(message));
}

// Needs a world, so callers check _world before they ask for it.
const SubscriptionConfig& SubscriptionManager::Config() const {
  return *_world->Single<C_SubscriptionConfig>().SubscriptionConfig;
}

}  // namespace Varnholt::Client

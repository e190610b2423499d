/*
 * Turns three kinds of client events into calls of SubscriptionManager::TryShowOffer, each with
 * its own open type. Handlers subscribed in OnStartRunning check new tokens at once, count
 * finished interstitials, and start a clock when the daily reward popup closes. OnUpdate does
 * nothing but drive that clock.
 */
#include "App/Client/Subscription/SubscriptionOffers.h"

#include <optional>

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Ads/AdsConfig.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientSubscriptionShowLogic final : public Engine::System {
  void OnCreate() override { Require<C_SubscriptionTag>(); }

  void OnStartRunning() override {
    const DiContext& services = ServicesOf(GetWorld());
    _subscriptions +=
        services.Need<ClientAdsManager>().OnInterstitialFinish.Subscribe([this] { CountInterstitial(); });
    _subscriptions += services.Need<UIManager>().Windows.Closed.Subscribe([this](WindowBase* window) {
      // The cast gives null for other windows, so only this popup starts the clock. Closing it
      // again while the clock runs sets the clock back to 0.
      if (dynamic_cast<SubscriptionDailyRewardPopup*>(window)) _secondsSinceGifts = 0;
    });
    _subscriptions +=
        GetHeroInventory(GetWorld()).OnDataItemAdded.Subscribe([this](ItemType type, int token) {
          if (type == ItemType::Token) OfferWith(token);
        });
  }
  void OnStopRunning() override {
    // The handlers hold this, so they go first; the count and the clock are cleared too, and a
    // later run starts afresh.
    _subscriptions = {};
    _interstitials = 0;
    _secondsSinceGifts.reset();
  }

  void OnUpdate() override {
    // Empty means that no offer is pending after a popup, which differs from 0, a clock that has
    // just started.
    if (!_secondsSinceGifts) return;
    *_secondsSinceGifts += GetClock().FrameTime();
    if (*_secondsSinceGifts <= Config().DailyRewardPopupDelaySeconds) return;
    // Cleared before the offer, so that one closed popup leads to one attempt.
    _secondsSinceGifts.reset();
    Offer(SubscriptionWindowOpenType::AfterEnd);
  }

  void CountInterstitial() {
    // With a step of 3, two ads only count; the third sets the count back to 0 and makes the
    // offer.
    if (++_interstitials < Config().InterstitialsCountStep) return;
    _interstitials = 0;
    Offer(SubscriptionWindowOpenType::AfterInterstitial);
  }

  void OfferWith(int token) const {
    const std::string& firstInterstitial =
        GetWorld().Single<C_InterstitialConfig>().Config->FirstInterstitialTokenString;
    for (const std::string& name : {Config().SubscriptionTokenShow, firstInterstitial}) {
      if (token == TokenRegistry::GetIntToken(name)) Offer(SubscriptionWindowOpenType::ByToken);
    }
  }

  void Offer(SubscriptionWindowOpenType from) const {
    ServicesOf(GetWorld()).Need<SubscriptionManager>().TryShowOffer(from);
  }
  const SubscriptionConfig& Config() const {
    return *GetWorld().Single<C_SubscriptionConfig>().SubscriptionConfig;
  }

  int _interstitials = 0;
  std::optional<double> _secondsSinceGifts;
  Engine::Subscriptions _subscriptions;
};

}  // namespace

void AddSubscriptionOffers(Engine::World& world) {
  AddSystems<PostLogicGroup, S_ClientSubscriptionShowLogic>(world);
}

}  // namespace Varnholt::Client

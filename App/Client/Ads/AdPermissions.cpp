/*
 * Turns the banner and the interstitial timer on or off by the hero's tokens and the subscription.
 * SetWorld gathers the tokens and the inventory and subscribes; a new token or a change of the
 * subscription then runs Apply, which works out both answers afresh. The two switches compare the
 * answer with the present state, so running Apply again without a change shows, hides and restarts
 * nothing.
 */
#include "App/Client/Ads/AdPermissions.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

void AdPermissions::SetWorld(Engine::World& world) {
  // Without this, the tokens of two worlds would pile up in the list.
  Reset();
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  for (const ItemAmountSerializable& reward : config.ShopConfig.NoAdsOfferConfig.Rewards) {
    if (reward.ItemType == ItemType::Token) _noAdsTokens.push_back(TokenRegistry::GetIntToken(reward.Data));
  }
  // A game whose data name no tokens for "no ads" shows none at all.
  if (_noAdsTokens.empty()) return;
  _world = world;
  // The banner of the last map may still be on the screen.
  world.At<C_BannerAdData>(world.SingleEntity<C_AdsTag>()).IsShowed =
      ManagerFactory::Get<AdsController>().IsBannerShowed();
  // Apply reads the world and the inventory without a check, so both are set before the first
  // subscription.
  Inventory& inventory = GetHeroInventory(world);
  _inventory = &inventory;
  _subscriptions += inventory.OnDataItemAdded.Subscribe([this](ItemType type, int) {
    if (type == ItemType::Token) Apply();
  });
  _subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_SubscriptionActiveTag>(
      world.SingleEntity<C_SubscriptionTag>(), [this] { Apply(); });
}

void AdPermissions::Reset() {
  _subscriptions = {};
  _world = nullptr;
  _inventory = nullptr;
  _noAdsTokens.clear();
}

bool AdPermissions::IsUndisturbed() const {
  return _world->IsEnabled<C_SubscriptionActiveTag>(_world->SingleEntity<C_SubscriptionTag>()) ||
         std::ranges::any_of(_noAdsTokens,
                             [&](int token) { return _inventory->HasDataItem(ItemType::Token, token); });
}

// A hero with only the banner's token sees the banner but no interstitials. Once he gains a "no
// ads" token as well, both go off.
void AdPermissions::Apply() {
  const auto owns = [&](const std::string& token) {
    return _inventory->HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(token));
  };
  const InterstitialsConfig& interstitials = *_world->Single<C_InterstitialConfig>().Config;
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const bool isUndisturbed = IsUndisturbed();
  SwitchBanner(!isUndisturbed && owns(config.AdBannerConfig.Token));
  SwitchInterstitials(!isUndisturbed && interstitials.CanBeShown && owns(interstitials.Token));
}

void AdPermissions::SwitchBanner(bool isAllowed) {
  const Engine::Entity ads = _world->SingleEntity<C_AdsTag>();
  if (isAllowed) _world->Enable<C_BannerAdData>(ads);
  // IsShowed carries the state of the banner; the component itself is not disabled here when the
  // banner goes.
  bool& isShowed = _world->At<C_BannerAdData>(ads).IsShowed;
  if (isShowed == isAllowed) return;
  isShowed = isAllowed;
  auto& controller = ManagerFactory::Get<AdsController>();
  isAllowed ? controller.ShowAdBanner() : controller.HideAdBanner();
}

void AdPermissions::SwitchInterstitials(bool isAllowed) {
  const Engine::Entity interstitials = _world->SingleEntity<C_InterstitialsTag>();
  if (_world->IsEnabled<C_InterstitialsTimer>(interstitials) == isAllowed) return;
  _world->Enable<C_InterstitialsTimer>(interstitials, isAllowed);
  // The wait for the first ad begins when the timer goes on, not at an older start time.
  if (isAllowed) _world->At<C_InterstitialsTimer>(interstitials).StartTime = _world->GetClock().UtcNow();
  ManagerFactory::Get<ChangesManager>().AppendChanges<C_InterstitialsTimer>(interstitials);
}

}  // namespace Varnholt::Client

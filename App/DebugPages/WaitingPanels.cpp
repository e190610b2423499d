/*
 * Makes things that run on a timer come due sooner, or start their wait again: free gear chests,
 * interstitial ads, offers, daily deals and the timer reward. Server and client worlds each hold
 * their own copy of such times, so a change has to reach both. Chests and offers are changed in
 * each world, daily deals are copied from server to client, and the timer reward is sent as a
 * message. Changes to daily deals and the timer reward are also saved.
 */
#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Ads/InterstitialTimerView.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugOverlays.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"
#include "Vocabulary/EngineLoggerUtils.h"

// For those who do not want to wait until something is due.
namespace Varnholt {

using namespace Common;

namespace {

using CooldownsOf = std::vector<C_Cooldown*> (*)(Engine::World&);

// The pointers lead into the world's own components, so writing through them changes the world.
// They are meant for use at once and should not be kept.
std::vector<C_Cooldown*> GearChests(Engine::World& world) {
  std::vector<C_Cooldown*> cooldowns;
  for (auto [chest, cooldown] : world.Query<C_Cooldown>().With<C_GearChestConfig>())
    cooldowns.push_back(&cooldown);
  return cooldowns;
}

std::vector<C_Cooldown*> RunningOffers(Engine::World& world) {
  std::vector<C_Cooldown*> cooldowns;
  for (auto [offer, cooldown, status] : world.Query<C_Cooldown, const C_OfferStatus>().With<C_OfferTag>()) {
    // Offers in another state are left out, so shortening does not touch them.
    if (status.Status == OfferStatusType::InProgress) cooldowns.push_back(&cooldown);
  }
  return cooldowns;
}

// Changes the same cooldown in both worlds, or in none.
void ForBoth(CooldownsOf find, const char* tag, const char* what, const WorldAction& action) {
  Engine::World *const server = FindServerWorld(), *const client = FindClientWorld();
  if (!server || !client) return;
  // The server is looked at first, so when both sides are empty the log names only the server.
  // This check runs to its end before either action starts.
  for (const auto& [world, side] : {std::pair(server, "server"), std::pair(client, "client")}) {
    if (find(*world).empty())
      return EngineLoggerUtils::Error(tag, "No {} to reduce cooldown on {}", what, side);
  }
  action(*server);
  action(*client);
}

void Shorten(CooldownsOf find, const char* tag, const char* what, int minutes) {
  ForBoth(find, tag, what, [&](Engine::World& world) {
    // The cooldowns are sought again in the world being changed, because the check in ForBoth
    // keeps nothing of what it found.
    for (C_Cooldown* const cooldown : find(world)) {
      // The whole length is cut, not the start time. Of 5400 seconds, 60 minutes leave 1800; 120
      // minutes would give -1800, which becomes 1 second, so the length does not go below zero.
      const float duration = cooldown->DurationInSeconds - 60 * static_cast<float>(minutes);
      cooldown->DurationInSeconds = duration < 0 ? 1 : duration;
    }
  });
}

void RestartGearChests(Engine::World& world) {
  // Each world takes the time from its own clock, as this runs once for the server and once for
  // the client.
  const Engine::DateTime now = world.GetClock().UtcNow();
  for (auto [chest, config] : world.Query<const C_GearChestConfig>().Present<C_Cooldown>()) {
    // The full free wait goes into both the length and the time left, so the two agree from the
    // start.
    const auto wait = static_cast<float>(config.GearChestConfig->FreeTimerSeconds);
    // A chest whose cooldown is switched off has to begin counting again too, so it is enabled
    // before the new values are written.
    world.Enable<C_Cooldown>(chest);
    world.At<C_Cooldown>(chest) = {.StartTime = now, .DurationInSeconds = wait, .TimeLeftInSeconds = wait};
  }
}

void AddGearChests(const KW::DebugElementsHandler& page) {
  // Being constexpr, the tag can be read in the handlers below without a capture.
  constexpr const char* Tag = "Gear Chests DebugPanel";
  page.AddPanelVertical("Gear chests")
      .SetFolded(true)
      .AddInputButton("Reduce free gear chests timers (in minutes)",
                      WithNumber([](int minutes) { Shorten(GearChests, Tag, "gear chests", minutes); }, Tag),
                      "120")
      .AddButton("Reset free gear chests timers ", [] {
        OnServer(RestartGearChests)();
        OnClient(RestartGearChests)();
      });
}

void MakeInterstitialDue(Engine::World& client) {
  // The period depends on the day's play time and the session number, so it is worked out anew at
  // each press.
  const Engine::TimeSpan period = client.Single<C_InterstitialConfig>().Config->ShowPeriodTimeSpan(
      client.Single<C_InterstitialTimeData>().DayPlayTimeInMinutes,
      ManagerFactory::Get<Client::LocalStatisticManager>().SessionId());
  const Engine::Entity interstitials = client.SingleEntity<C_InterstitialsTag>();
  // With the timer switched off there is no start time worth moving, so the press only leaves a
  // note in the log.
  if (!client.IsEnabled<C_InterstitialsTimer>(interstitials))
    return EngineLoggerUtils::Info("ADS", "Who has paid for silence sees no ads that come by themselves");
  // The start is moved back by one whole period. With a period of 180 seconds it lies 180 seconds
  // ago, so the wait is just over.
  client.At<C_InterstitialsTimer>(interstitials).StartTime = client.GetClock().UtcNow() - period;
}

void ShowInterstitial(Engine::World& client) {
  const std::string& token = client.Single<C_InterstitialConfig>().Config->Token;
  // With the token already there the ad can be made due at once. Otherwise the token is given
  // first and the rest waits half a second; OnClient then finds the world anew, so this reference
  // is not held across the delay.
  if (HasToken(client, token)) return MakeInterstitialDue(client);
  GiveToken(token);
  // The time begins anew when the token arrives.
  Engine::Application::Current().GetMainThread().PostAfter(0.5, OnClient(MakeInterstitialDue));
}

void ToggleInterstitialTimer() {
  auto* const timer =
      Engine::Application::Current().GetScene().Root().FindInTree<Client::InterstitialTimerView>();
  // The view is sought in the scene at each press, and there may be none.
  if (timer) timer->ShowAllTime(!timer->IsShownAllTime());
}

void AddAds(const KW::DebugElementsHandler& page) {
  // The banner buttons hold this reference, so the controller must outlive the page.
  auto& ads = ManagerFactory::Get<Client::AdsController>();
  page.AddPanelGrid("ADS")
      .SetFolded(true)
      .AddButton("Show interstitial", OnClient(ShowInterstitial))
      .AddButton("Toggle game interstitial timer", ToggleInterstitialTimer)
      .AddButton("Show Interstitial Timer", [] { InterstitialTimerOverlay::Show(true); })
      .AddButton("Hide Interstitial Timer", [] { InterstitialTimerOverlay::Show(false); })
      .AddButton("On/off ad counters", AdsMainView::Toggle)
      .AddButton("Show Ads Banner", [&ads] { ads.ShowAdBanner(); })
      .AddButton("Hide Ads Banner", [&ads] { ads.HideAdBanner(); });
}

void RestartOffers(Engine::World& world) {
  // Only the length goes back to the config's value; the start time stays. An offer begun 10
  // minutes ago with a length of 60 minutes has 50 left afterwards, not 60.
  for (auto [offer, cooldown, status, config] :
       world.Query<C_Cooldown, const C_OfferStatus, const C_OfferConfig>().With<C_OfferTag>()) {
    if (status.Status == OfferStatusType::InProgress)
      cooldown.DurationInSeconds = config.Config->DurationInSeconds();
  }
}

void ShortenDailyDeals(int minutes) {
  Engine::World *const server = FindServerWorld(), *const client = FindClientWorld();
  if (!server || !client) return;
  C_ShopDailyDeals& deals = server->Single<C_ShopDailyDeals>();
  // The refresh is kept at least a second ahead. If it is due in 30 minutes and 60 are typed, it
  // comes in one second and not half an hour ago.
  const Engine::DateTime soon = server->GetClock().Now().AddSeconds(1);
  deals.RefreshTime = std::max(deals.RefreshTime - Engine::TimeSpan::FromMinutes(minutes), soon);
  // The whole component is copied after the change, so both worlds hold the same deals and the
  // same refresh time without a second calculation.
  client->Single<C_ShopDailyDeals>() = deals;
  ServicesOf(*server).Need<IStorageManager>().SaveData(server->SingleEntity<C_ShopDailyDeals>());
}

void GiveOfferTokens() {
  for (const OfferConfig& offer : ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.Offers) {
    for (const OfferStartTriggerData& trigger : offer.StartTriggersData) {
      // Other kinds of trigger are passed over. A token named by two offers is given twice, as
      // nothing here filters repeats.
      if (trigger.TriggerType == OfferStartTriggerType::TokenAdded) GiveToken(trigger.Value);
    }
  }
}

void EndTimerReward(Engine::World& server) {
  const Engine::Entity reward = server.SingleEntity<C_TimerReward>();
  // Five seconds in the past, so the reward is already due when the new time is read.
  const Engine::DateTime due = server.GetClock().UtcNow().AddSeconds(-5);
  server.At<C_TargetTime>(reward).TargetTime = due;
  ServicesOf(server).Need<IStorageManager>().SaveData(reward);
  // The client world is not written here. It learns of the change from this message, which carries
  // the same due time along with the unchanged index of the current reward.
  ManagerFactory::Get<NetworkAdapterFactory>().ServerAdapter().ServerSendMessage(
      TimerRewardUpdateDataNetworkMessage{due, server.At<C_TimerReward>(reward).CurrentIndex});
}

void AddOffers(const KW::DebugElementsHandler& page) {
  constexpr const char* Tag = "MainShopCheatsDebugPanel";
  page.AddPanelVertical("Cheats")
      .SetFolded(true)
      .AddInputButton("Reduce offers timers (in minutes)",
                      WithNumber([](int minutes) { Shorten(RunningOffers, Tag, "offers", minutes); }, Tag))
      .AddButton("Reset offers timers to default value",
                 [] { ForBoth(RunningOffers, Tag, "offers", RestartOffers); })
      .AddInputButton("Reduce daily deals refresh timer (in minutes)", WithNumber(ShortenDailyDeals, Tag))
      .AddButton("Give start tokens for all offers", GiveOfferTokens)
      .AddButton("Reset timer for TimerReward", OnServer(EndTimerReward));
}

}  // namespace

void AddWaitingPanels(const KW::DebugElementsHandler& page) {
  AddGearChests(page);
  AddAds(page);
  AddOffers(page);
}

}  // namespace Varnholt

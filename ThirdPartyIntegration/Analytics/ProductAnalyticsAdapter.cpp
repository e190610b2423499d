/*
 * Filters the game's analytics events by name and hands the chosen ones to the product analytics
 * service. Initialize starts the service with the app id and asks for its ids, which arrive later
 * and go to the log and the crash reports. SendCustomEvent then needs only the name list and keeps
 * no state of its own.
 */
#include "ThirdPartyIntegration/Analytics/ProductAnalyticsAdapter.h"

#include <set>
#include <string_view>

#include "App/Common/Logging/CrashReports.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// The service hears of these events only.
const std::set<std::string_view> Events = {
    "StartQuest", "CompleteQuest", "CollectQuestReward", "quest_magnifier_tap",
    // The program.
    "GameAppStarted", "AppLaunchedByPush", "LoadingScreenStarted", "LoadingScreenFinished",
    "LoadingScreenExit", "GameplayStarted", "Loading_ApplovinInit", "Loading_RemoteConfigFetchState",
    "Loading_RemoteStorageConfigureState", "Loading_AfterFetchDataState", "Loading_ServerPrepareWorld",
    "Loading_PrepareMapResourcesState", "Loading_BuildGameDataState", "Loading_BuildMapState",
    "Loading_InitializeWorkStateState", "FPS", "fps_15s", "fps_30s", "a_b_test_group", "vibration_off",
    // Ads.
    "Ad_Rew_Total", "Ad_Inter_Total", "Ad_Rew_Container", "Ad_Rew_Converter", "Ad_Rew_Workbench",
    "Ad_Rew_DoubleYield", "Daily_Deals_Refresh", "ad_rew_show_failed",
    // Play.
    "ToolUpgrade", "HexUnlocked", "Hero_died", "Player_revived", "restart", "converter_conversion",
    "converter_ui_open", "raids_available", "raids_interface_open", "raid_start", "raid_finish",
    "item_key_claimed", "item_claimed", "gear_merge", "gear_dismantle", "gear_tutorial",
    // What is got, paid and bought.
    "DR_claim", "DR_PremiumBought", "Skin_purchased", "HardCurrencyGet", "HardCurrencySpend", "skipit_use",
    "shop_free_reward_claim", "shop_ad_tokens", "subscription_window_shown", "subscription_activate_button",
    "payment"};

// The service is looked up anew at each call and used without a null check, so the application and
// this service must exist before the adapter is used.
Engine::ProductAnalytics& Service() {
  return *Engine::Application::Current().GetServices().ProductAnalytics;
}

}  // namespace

void ProductAnalyticsAdapter::Initialize() {
  Service().Start(_appId);
  // The answer may come late. The lambda captures nothing, so it does not depend on this adapter
  // still being there. When the request fails, only the log line and the crash key are left out.
  Service().RequestIds().Then([](const Engine::Outcome<Engine::AnalyticsIds>& ids) {
    if (!ids) return;
    EngineLoggerUtils::Info("Analytics", "device {}, user {}", CrashReports::Shorten(ids.Value->Device),
                            CrashReports::Shorten(ids.Value->User));
    // The log gets shortened ids, while the crash reports get the whole user id.
    CrashReports::SetKey(GameKeyType::DTD_id, ids.Value->User);
  });
}

void ProductAnalyticsAdapter::SendCustomEvent(const std::string& eventName,
                                              const KW::AnalyticsParameters& parameters) {
  // The name must match letter for letter, capitals included. A new event does not reach the
  // service until its name is added to the list above.
  if (!Events.contains(eventName)) return;
  Service().SendEvent(eventName, parameters.StringParams(), parameters.IntParams());
}

}  // namespace Varnholt::Common

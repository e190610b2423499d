/*
 * Builds the events for what the player gets, spends and buys. Hard currency and skipits share one
 * path: the type's number picks a row in a table of placements, and Trade puts the text and the
 * amount into the event. The subscription events find their source's text in the same way. The
 * tables therefore have to follow the enums in the header, number by number. Payments, skins and
 * daily rewards are written out from their own fields.
 */
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

#include <span>

#include "Configs/Skins/SkinsConfig.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

struct Placement {
  const char* Text;
  // When true, the text ends in " > " and the caller's data completes it. When false, the data is
  // ignored even if it was given.
  bool HasData = false;
};

// Placements stand in the order of the types' numbers.
constexpr Placement GetPlacements[] = {
    {"shop > ", true}, {"daily_rewards > ", true}, {"daily_deals_RV"}, {"coins_RV"}};
// Seventeen rows for the numbers 0 to 16. A new type needs its row at the same place, because a
// row put in the middle would shift the texts of all later types.
constexpr Placement SpendPlacements[] = {{"ad_skip > converter > ", true},
                                         {"ad_skip > workbench > ", true},
                                         {"ad_skip > container > ", true},
                                         {"bonus_double_yield"},
                                         {"shop > daily_deals_purchase > ", true},
                                         {"shop > daily_refresh"},
                                         {"shop > tool_upgrade > ", true},
                                         {"shop > style_tokens > ", true},
                                         {"raid_start"},
                                         {"raid_bonus_damage"},
                                         {"raid_bonus_hp"},
                                         {"raid_bonus_regen"},
                                         {"raid_revive"},
                                         {"raid_reward_increase"},
                                         {"revive"},
                                         {"buy_chest_key"},
                                         {"buy_skipits"}};
// These rows cannot be shared with the table above, as the numbers mean other things: 8 is the
// raid's revival here and the raid's start there.
constexpr Placement SkipitPlacements[] = {{"converter"},
                                          {"workbench"},
                                          {"container"},
                                          {"bonus_double_yield"},
                                          {"daily_deals_refresh"},
                                          {"raid_start"},
                                          {"raid_bonus_damage"},
                                          {"raid_bonus_hp"},
                                          {"raid_revival"},
                                          {"raid_reward_increase"},
                                          {"revival"}};
// The subscription's window has eight sources, 0 to 7. None is sent as the text "0".
constexpr const char* SubscriptionSources[] = {
    "0", "game_start", "after_insterstitial", "by_token", "shop_button", "hud_button", "skin", "after_end"};

template <class Type>
AnalyticsEvent Trade(const std::string& name, int amount, std::span<const Placement> placements, Type type,
                     const std::string& data = "") {
  // The index is not checked, so a number beyond the table would read past its end. The type must
  // be one of its enum's own values.
  const Placement& placement = placements[static_cast<size_t>(type)];
  // DailyDealsPurchase is number 4 and takes data, so "chest" gives "shop > daily_deals_purchase >
  // chest". DailyRefresh, number 5, gives "shop > daily_refresh" whatever the data says.
  return {name, {{"amount", amount}, {"placement", placement.Text + (placement.HasData ? data : "")}}};
}

const char* NameOf(SubscriptionWindowOpenType source) {
  return SubscriptionSources[static_cast<size_t>(source)];
}

}  // namespace

AnalyticsEvent HardCurrencyGetParamContainer::GetEvent() const {
  return Trade("HardCurrencyGet", Amount, GetPlacements, GetType, AdditionalData);
}

AnalyticsEvent HardCurrencySpendParamContainer::GetEvent() const {
  return Trade("HardCurrencySpend", Amount, SpendPlacements, SpendType, AdditionalData);
}

AnalyticsEvent SkipitUseParamContainer::GetEvent() const {
  // No row of this table takes data, so none is passed.
  return Trade("skipit_use", Amount, SkipitPlacements, SpendType);
}

AnalyticsEvent InAppPurchaseParamContainer::GetEvent() const {
  return {"payment",
          {{"product_id", ProductId},
           {"price", Price},
           {"amount", Amount},
           {"currency", Currency},
           {"payment_id", PaymentId}}};
}

AnalyticsEvent InAppPurchaseSubscriptionEventParamContainer::GetEvent() const {
  // The parameters are taken from the payment's own event, so both events stay alike when one is
  // added there. Only the name differs.
  return {"PurchaseSubscription", Payment.GetEvent().Parameters};
}

AnalyticsEvent SkinPurchasedEventParamContainer::GetEvent() const {
  // Keeps the name and the three parameters in one place, so that the cases below differ only in
  // currency and price.
  const auto event = [this](const std::string& currency, int price) {
    return AnalyticsEvent{"Skin_purchased",
                          {{"currency_type", currency}, {"price", price}, {"skin_id", Skin.NameKey}}};
  };
  // The order decides, as more than one case may hold. The caller's override beats the config,
  // then comes real money, then a special way of getting the skin. These three send a price of 0.
  if (!OverridePurchaseType.empty()) return event(OverridePurchaseType, 0);
  if (Skin.IsRealPrice) return event("RealCurrency", 0);
  if (Skin.ObtainMethod != ObtainType::Default) return event(Engine::EnumName(Skin.ObtainMethod), 0);
  // Only a skin bought in the ordinary way for an item of the game gets here, and only here is a
  // price from the config sent.
  return event(Engine::EnumName(Skin.InGamePriceUnlock.ItemType), Skin.InGamePriceUnlock.Amount);
}

AnalyticsEvent CollectDailyRewardParamContainer::GetEvent() const {
  return {"DR_claim",
          {{"Cycle_number", CycleIdx}, {"Day_number", DayIdx}, {"Rew_Type", IsPaid ? "Paid" : "free"}}};
}

AnalyticsEvent BoughtGoldenPassForDailyRewardParamContainer::GetEvent() const {
  // The day is sent counted from one: DayIdx 0 goes out as 1.
  return {"DR_PremiumBought", {{"Count", Count}, {"Day_number", DayIdx + 1}}};
}

AnalyticsEvent SubscriptionWindowOpenEventParamContainer::GetEvent() const {
  return {"subscription_window_shown", {{"source", NameOf(Source)}, {"shows_count", ShowsCount}}};
}

AnalyticsEvent SubscriptionActivateButtonEventParamContainer::GetEvent() const {
  AnalyticsEvent event = {"subscription_activate_button",
                          {{"source", NameOf(Source)},
                           {"shows_count", ShowsCount},
                           {"result", WasBought ? "success" : "failed"}}};
  // The reason is added only after a failure, so a successful event has no such parameter at all,
  // not an empty one.
  if (!WasBought) event.Parameters.AddParam("failed_reason", FailedReason);
  return event;
}

}  // namespace Varnholt::Common

#pragma once

#include "Engine/Records/Enum.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"

// What the player gets, pays and buys.
namespace Varnholt::Common {

struct SkinConfig;

DESCRIBED_ENUM(HardCurrencyGetType, Shop = 0, DailyRewards = 1, DailyDealsAds = 2, ShopAds = 3);
DESCRIBED_ENUM(HardCurrencySpendType, Converter = 0, Workbench = 1, Container = 2, BonusDoubleYield = 3,
               DailyDealsPurchase = 4, DailyRefresh = 5, ToolUpgrade = 6, StyleTokens = 7, RaidStart = 8,
               RaidBonusDamage = 9, RaidBonusHp = 10, RaidBonusRegen = 11, RaidRevive = 12,
               RaidRewardIncrease = 13, Revive = 14, ChestKey = 15, Skipits = 16);
DESCRIBED_ENUM(SkipitUseType, Converter = 0, Workbench = 1, Container = 2, BonusDoubleYield = 3,
               DailyRefresh = 4, RaidStart = 5, RaidBonusDamage = 6, RaidBonusHp = 7, RaidRevival = 8,
               RaidRewardIncrease = 9, Revival = 10);
// From where the player came to the subscription's window.
DESCRIBED_ENUM(SubscriptionWindowOpenType, None = 0, GameStart = 1, AfterInterstitial = 2, ByToken = 3,
               ShopButton = 4, HudButton = 5, Skin = 6, AfterEnd = 7);

struct HardCurrencyGetParamContainer {
  HardCurrencyGetType GetType = HardCurrencyGetType::Shop;
  int Amount = 0;
  // What exactly has brought the currency, where the type alone does not say it.
  std::string AdditionalData;
  AnalyticsEvent GetEvent() const;
};
struct HardCurrencySpendParamContainer {
  HardCurrencySpendType SpendType = HardCurrencySpendType::Converter;
  int Amount = 0;
  std::string AdditionalData;
  AnalyticsEvent GetEvent() const;
};
struct SkipitUseParamContainer {
  SkipitUseType SpendType = SkipitUseType::Converter;
  int Amount = 0;
  AnalyticsEvent GetEvent() const;
};

// Something was paid with real money.
struct InAppPurchaseParamContainer {
  // The game's own id.
  std::string ProductId;
  // What the store asked for it, as the player saw it there: "1 990,00 Ft".
  std::string Price;
  // The same to be added up: "1990" and "HUF". Both are empty when the store cannot tell any more.
  std::string Amount;
  std::string Currency;
  // The same payment may be told of by each of the player's devices.
  std::string PaymentId;
  AnalyticsEvent GetEvent() const;
};
struct InAppPurchaseSubscriptionEventParamContainer {
  InAppPurchaseParamContainer Payment;
  AnalyticsEvent GetEvent() const;
};

struct SkinPurchasedEventParamContainer {
  const SkinConfig& Skin;
  // How the skin was paid, where that was not as its config says.
  std::string OverridePurchaseType;
  AnalyticsEvent GetEvent() const;
};

struct CollectDailyRewardParamContainer {
  int CycleIdx = 0;
  int DayIdx = 0;
  bool IsPaid = false;
  AnalyticsEvent GetEvent() const;
};
struct BoughtGoldenPassForDailyRewardParamContainer {
  int Count = 0;
  int DayIdx = 0;
  AnalyticsEvent GetEvent() const;
};

struct SubscriptionWindowOpenEventParamContainer {
  SubscriptionWindowOpenType Source = SubscriptionWindowOpenType::None;
  int ShowsCount = -1;
  AnalyticsEvent GetEvent() const;
};
struct SubscriptionActivateButtonEventParamContainer {
  SubscriptionWindowOpenType Source = SubscriptionWindowOpenType::None;
  int ShowsCount = -1;
  bool WasBought = false;
  std::string FailedReason;
  AnalyticsEvent GetEvent() const;
};

}  // namespace Varnholt::Common

#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// The kinds of save records. Saves hold the numbers.
DESCRIBED_ENUM(SaveEntityType, Player = 0, Hero = 1, Map = 2, Hex = 3, Unlocker = 4, Ads = 5, Bonus = 6,
               DoubleGather = 7, TimerReward = 8, Converter = 9, Workbench = 10, Obstacle = 11, Deposit = 12,
               NonRecoverableDeposit = 13, LockableObject = 14, Teleport = 15, Quest = 16, Monster = 17,
               DailyReward = 18, DayReward = 19, HardCurrencyShop = 20, StyleTokensShop = 21,
               ShopDailyDeals = 22, GearChestShop = 23, Tutorial = 24, Subscription = 25, Skins = 26,
               Chest = 27, Statistic = 28, Offer = 29, Purchases = 30, InteractionButton = 31,
               StartedScenarios = 32, Raids = 33, TimeRift = 34, StateableObstacle = 35, Interstitial = 36,
               ContractProvider = 37, GearGeneral = 38);

}  // namespace Varnholt::Common

#pragma once

#include <string>
#include <vector>

#include "App/Common/Components/Shops.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Common {

// What saves know of the shop and of all that was bought there. Times are UTC, but for `RefreshTime`.

struct HardCurrencyShopSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  Engine::DateTime LastAdsViewTime;
  // Whether the player has bought a pack with money. Packs for an ad do not count.
  bool IsFirstPurchaseComplete = false;
};

struct StyleTokensShopSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  Engine::DateTime LastAdsViewTime;
};

struct ShopDailyDealsSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::vector<DailyDealItemContainer> Items;
  // The local day on which new deals come.
  Engine::DateTime RefreshTime;
  Engine::DateTime AdsViewTime;
  bool IsRefreshTimeSet = false;
};

struct GearChestShopSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // When the wait for the next free chest began.
  Engine::DateTime StartTime;
  int ConfigId = 0;
};

struct OfferSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::string InternalId;
  int BoughtTimesCount = 0;
  Engine::DateTime LastStartTime;
  Engine::DateTime LastChangeStatusTime;
  OfferStatusType Status = OfferStatusType::None;
};

struct PurchasesSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::vector<PurchaseSaveData> Purchases;
};

struct SubscriptionSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  bool IsActive = false;
  bool FirstTimeBonusApplied = false;
  Engine::DateTime SubscriptionExpireDate;
  Engine::DateTime DailyRewardReceivedLastTimeDate;
  int ShowCount = 0;
};

struct SkinsSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::vector<int> Skins;
  // -1 for none.
  int Selected = -1;
  int EntityId = Unset;
};

struct GearGeneralSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  // There is gear that the player has not looked at.
  bool NewGearsAvailable = false;
};

}  // namespace Varnholt::Common

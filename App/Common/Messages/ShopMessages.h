#pragma once

#include <string>
#include <vector>

#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/Message.h"
#include "Configs/Items/RarityType.h"
#include "Configs/Shop/DailyDealItemContainer.h"
#include "Vocabulary/EnumTypes.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// Purchases of any kind fail with this when the hard currency is short.
// Nobody hears it: windows offer more of the currency before they ask.
struct NotEnoughHardCurrencyMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};

struct HardCurrencyAdsPurchaseCompleteNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string PurchaseId;
};
struct HardCurrencyShopDataChangeNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // UTC.
  Engine::DateTime LastAdsViewTime;
  bool IsFirstPurchaseComplete = false;
};
struct SkipitPurchaseRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string PurchaseConfigId;
};
struct ShopStyleTokensRequestPurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string ConfigId;
};
struct StyleTokensShopDataChangeNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Engine::DateTime LastAdsViewTime;
};
struct ToolUpgradePurchaseRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  // The amount is the new tier.
  ItemAmount ToolTierUpgrade;
};

DESCRIBED_ENUM(GearChestOpenWayType, None = 0, Keys = 1, Hard = 2, Free = 3);

struct ShopGearChestPurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int Id = -1;
  GearChestOpenWayType OpenWayType = GearChestOpenWayType::None;
};
struct ShopGearChestOpenCompleteNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int ChestConfigId = -1;
  // The gear that was in the chest.
  Common::ItemType ItemType{};
  RarityType ItemRarity = RarityType::Common;
  GearChestOpenWayType OpenWayType = GearChestOpenWayType::None;
};

struct ShopDailyDealsRequestPurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int ItemIndex = -1;
};
struct ShopDailyDealsPurchaseCompleteNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int ItemIndex = -1;
};
struct ShopDailyDealsAdsRefreshRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
struct ShopDailyDealsPaidRefreshRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
struct ShopDailyDealsUpdateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::vector<DailyDealItemContainer> Items;
  Engine::DateTime RefreshTime;
  // When the deals were last refreshed for an ad.
  Engine::DateTime AdsTime;
};

// Grants what was bought with money. May come again until it is answered: each payment counts once.
struct RequestProductPurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string InternalProductId;
  std::string PaymentId;
  // The shop showed the bonus of the first purchase when the player ordered.
  bool HasBonus = false;
};
// The player has the product, and nothing can take it from him any more.
struct ProductDeliveredNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::string PaymentId;
  // False when he had it already, and the store only did not know.
  bool IsNew = false;
};
// A save from the cloud may hold purchases that this one has not applied. The server answers with the same
// message.
struct RequestRestorePurchasesNetworkMessage {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
};

DESCRIBED_ENUM(OfferStatusChangeReason, None = 0, TimerOff = 1, ConditionOff = 2);

struct ResponseOfferChangedStatusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::string InternalId;
  OfferStatusType Status = OfferStatusType::None;
  Engine::DateTime ChangeStatusTime;
  Engine::DateTime StartTime;
  OfferStatusChangeReason StatusChangeReason = OfferStatusChangeReason::None;
};

}  // namespace Varnholt::Common

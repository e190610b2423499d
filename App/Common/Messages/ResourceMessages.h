#pragma once

#include <vector>

#include "App/Common/Messages/Message.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// Deposits, and what can be had without gathering.

// What one hit on a deposit yields.
struct GatherDepositRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::ItemAmount ItemAmount;
  int DepositEntityId = Unset;
};
// A deposit that never grows back.
struct DepositHealthPointChangedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  float HealthPoints = 0;
  // The part of a unit, below 1, that the next hit adds to.
  float PartialDamage = 0;
  int RemainingResourceAmount = Unset;
};
// Shown as a shower of things out of the object; the inventory changes by itself.
struct GiveResourcesFromObjectNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  ItemAmounts Resources;
  FullIdTag ObjectFullIdTag;
};

DESCRIBED_ENUM(PurchasedResourceSource, None = 0, Chest = 1, Converter = 2, Workbench = 3);

struct RequestResourcePurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  // The hero pays with hard currency instead of watching an ad.
  bool IsUseHardCurrency = false;
  PurchasedResourceSource Source = PurchasedResourceSource::None;
  // What the button said when the player chose the ad. Meanwhile the offer may have changed.
  ItemAmount PromisedByAd;
};
struct ResponseResourcesPurchaseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  bool IsUseHardCurrency = false;
  PurchasedResourceSource Source = PurchasedResourceSource::None;
  ItemType PurchasedResource{};
  int Amount = 0;
};

}  // namespace Varnholt::Common

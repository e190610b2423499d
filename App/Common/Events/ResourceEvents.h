#pragma once

#include "Vocabulary/Constants.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct GatherResourceEvent {
  static constexpr int NoDeposit = -1;
  int DepositEntityId = NoDeposit;
  ItemAmount ResourceItemAmount;
};
// A transaction has been carried out.
struct GetResourceEvent {
  int SourceEntityId = Unset;
  int TargetEntityId = Unset;
  ItemAmount ResourceItemAmount;

  bool IsTargetAndItemType(int entityId, ItemType itemType) const {
    return entityId == TargetEntityId && itemType == ResourceItemAmount.ItemType;
  }
};
struct FullyGatherNonRecoverableDepositEvent {
  int EntityId = Unset;
  // The deposit's id in the design data.
  int Id = Unset;
};

}  // namespace Varnholt::Common

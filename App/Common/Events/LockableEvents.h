#pragma once

#include "Configs/Items/FullIdTag.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Common {

struct UnlockLockableEvent {
  FullIdTag LockableId;
};
// The player has seen the hex rise.
struct UnlockHexWithAnimationEvent {
  int HexEntityId = Unset;
};

}  // namespace Varnholt::Common

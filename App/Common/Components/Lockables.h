#pragma once

#include "Configs/Maps/LockableConfig.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// A lockable thing has exactly one tag of each group. A change of state takes one away and gives the next.
struct C_LockableShowState_Hidden {};
struct C_LockableShowState_Appearing {};
struct C_LockableShowState_Shown {};

struct C_LockableLockState_Locked {};
struct C_LockableLockState_Unlocking {};
struct C_LockableLockState_Unlocked {};

struct CS_ShowRequirements {
  static constexpr auto Kind = Engine::Buffer;
  static const Engine::Record& Description();
  ItemAmount Requirement;
};
// What has to be there before a locked thing opens, above all its whole price. What the hero has paid of that
// is in the inventory of its platform, which has conditions of its own for taking the price.
struct CS_UnlockRequirements {
  static constexpr auto Kind = Engine::Buffer;
  static const Engine::Record& Description();
  ItemAmount Requirement;
};
// The server watches the requirements for showing the object, or for unlocking it.
struct C_ShowTrackTag {};
struct C_UnlockTrackTag {};

// The platform that takes the price, and the thing that it unlocks.
struct C_UnlockerTag {};
struct C_UnlockerLink {
  Engine::Entity UnlockerEntity;
};
struct C_LockableLink {
  Engine::Entity Entity;
};
struct C_UnlockerPositionConfig {
  Common::UnlockerPositionConfig UnlockerPositionConfig;
};

}  // namespace Varnholt::Common

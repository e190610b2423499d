#pragma once

namespace Varnholt::Common {

// Hexes, lockable objects, teleports and platforms have exactly one tag of each group. Only what appears or
// is shown has a view.
struct C_LockableShowState_Hidden {};
struct C_LockableShowState_Appearing {};
struct C_LockableShowState_Shown {};

struct C_LockableLockState_Locked {};
struct C_LockableLockState_Unlocking {};
struct C_LockableLockState_Unlocked {};

}  // namespace Varnholt::Common

#pragma once

#include "Configs/Tools/ToolType.h"
#include "Vocabulary/Constants.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// Published on the server for each death of a monster, on the client only for its first.
struct MonsterKillEvent {
  Common::MonsterType MonsterType{};
  int EntityId = Unset;
};
struct HeroDeathEvent {};
struct RequestHeroRespawnEvent {};
struct EquipSkinEvent {
  int SkinId = Unset;
};
struct ToolUpgradeEvent {
  Common::ToolType ToolType = Common::ToolType::None;
  int ToolTier = Unset;
};

}  // namespace Varnholt::Common

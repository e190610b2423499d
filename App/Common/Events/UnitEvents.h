#pragma once

#include "Configs/Monsters/MonsterType.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Common {

// On the server for each death, on the client only for a monster's first.
struct MonsterKillEvent {
  Common::MonsterType MonsterType{};
  int EntityId = Unset;
};
struct HeroDeathEvent {};
struct RequestHeroRespawnEvent {};
struct EquipSkinEvent {
  int SkinId = Unset;
};

}  // namespace Varnholt::Common

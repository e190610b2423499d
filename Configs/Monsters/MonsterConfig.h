#pragma once

#include <vector>

#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct MonsterConfig : PlacementConfig {
  static const Engine::Record& Description();

  // Unique on the map; saves know the monster by it.
  int Id = 0;
  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::Monster};
  MonsterType Type{};
  // The monster is hidden until a scenario shows it.
  bool IsHidden = false;
  bool HasOnlyOneLife = false;
  bool PeacefulState = false;
  // Deposits that keep up its shield.
  std::vector<int> ShieldDepositIds;
};

}  // namespace Varnholt::Common

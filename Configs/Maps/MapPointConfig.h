#pragma once

#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(MapPointType, QuestPointer = 9, HeroSpawnPoint = 10);
DESCRIBED_ENUM(QuestPointerType, Arrow = 0, HexArrow = 1);

// Where the hero arrives, or where quests point.
struct MapPointConfig : PlacementConfig {
  static const Engine::Record& Description();

  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::QuestPointer};
  Common::MapPointType MapPointType = Common::MapPointType::QuestPointer;
  Common::QuestPointerType QuestPointerType = Common::QuestPointerType::Arrow;
  // How high the arrow hangs.
  float ArrowYPos = 0;
};

}  // namespace Varnholt::Common

#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Maps/LockableConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(TeleportType, None = 0, BunkerDoorTeleport = 1, BossHideout = 2, CorpBaseGates = 3,
               SewerGates = 4, GroundTeleport = 5, CorpHeadquarters = 6, CaveGate = 7, SunkenSpaceship = 8,
               Bathyscaphe = 9, AquaterraTeleport = 10, Powerboat = 11);

struct TeleportTypeConfig {
  static const Engine::Record& Description();

  TeleportType Type = TeleportType::None;
  std::vector<ColliderConfig> Colliders;
  // The rectangle in which the hero is asked to leave.
  ColliderConfig InteractablePanelConfig{.Type = ColliderType::Rect};
  UnlockerPositionConfig UnlockerConfig;
};

struct TeleportConfig : LockableConfig {
  static const Engine::Record& Description();
  TeleportConfig() { FullIdTag.ObjectType = ObjectType::Teleport; }

  TeleportType Type = TeleportType::None;
  // Where the hero arrives, perhaps on another map.
  Common::FullIdTag TargetSpawnPoint{.ObjectType = ObjectType::SpawnPoint};
};

}  // namespace Varnholt::Common

#pragma once

#include <memory>
#include <optional>

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Obstacles/ObstacleAdditionalConfig.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct ObstacleTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  ObstacleType Type{};
};

// What obstacles of both kinds have in common.
struct ObstaclePlacementConfig : PlacementConfig {
  static const Engine::Record& Description();

  Common::FullIdTag FullIdTag;
  // May be none.
  std::shared_ptr<IObstacleAdditionalConfig> AdditionalConfig;
  // Either lets the obstacle start with its interaction area shown.
  bool IsInteractionAreaVisible = false;
  // Off unless stated. Who states false has not forgotten it.
  std::optional<bool> IsInteractionEnable;
};

struct ObstacleConfig : ObstaclePlacementConfig {
  static const Engine::Record& Description();
  ObstacleConfig() { FullIdTag.ObjectType = ObjectType::Obstacle; }
  ObstacleType Type{};
};

struct ObstacleState {
  static const Engine::Record& Description();
  bool HasCollider = false;
};

struct StateableObstacleTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  StateableObstacleType Type{};
  std::vector<ObstacleState> States;
};

struct StateableObstacleConfig : ObstaclePlacementConfig {
  static const Engine::Record& Description();
  StateableObstacleConfig() { FullIdTag.ObjectType = ObjectType::StateableObstacle; }
  StateableObstacleType Type{};
};

}  // namespace Varnholt::Common

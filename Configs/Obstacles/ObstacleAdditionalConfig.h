#pragma once

#include <vector>

#include "Configs/Bonuses/BonusFeatureType.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Scenarios/ScenarioConfig.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Family;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

// What an obstacle does beyond standing in the way.
struct IObstacleAdditionalConfig {
  static const Engine::Family& Members();
  virtual ~IObstacleAdditionalConfig() = default;
};

// Hurts whoever uses it.
struct InteractableObjectDamageConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  float Damage = 1;
  // In seconds.
  float Interval = 0.5f;
};

struct ObstacleBonusAdditionalConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  BonusType Type{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::ObstacleInteraction;
  float Value = 0;
  // As in BonusConfig: how the value is told to the player.
  bool IsPercent = false;
  float DurationInSeconds = 0;
  bool IsSavable = false;
};

struct RunScenarioObstacleAdditionalConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  ScenarioRef Scenario;
};

DESCRIBED_ENUM(SingDirection, Right = 0, Left = 1);

// A sign that points to a resource.
struct SignObstacleAdditionalConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  Common::SingDirection SingDirection = Common::SingDirection::Right;
  ItemType ResourceType{};
};

struct SkinPlatformAdditionalConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  int SkinId = 0;
};

// Further places to which scenarios move the obstacle.
struct TransformsAdditionalConfig final : IObstacleAdditionalConfig {
  static const Engine::Record& Description();
  std::vector<PlacementConfig> Transforms;
};

}  // namespace Varnholt::Common

#pragma once

#include <optional>
#include <vector>

#include "Configs/Items/FullIdTag.h"
#include "Vocabulary/ColliderData.h"

namespace Varnholt::Common {

struct GameConfig;
struct LockableConfig;
struct MapConfig;
struct ObstaclePlacementConfig;
struct ScenarioConfig;

// A scene that something on a map begins, and not a quest.
struct MapScene {
  const MapConfig* Map = nullptr;
  const ScenarioConfig* Scene = nullptr;
  // Empty for a scene that begins with the arrival on the map.
  FullIdTag Source;
  // Begins it by being opened.
  const LockableConfig* Opened = nullptr;
  // Begins it when the hero comes there, while it is shown.
  std::optional<ColliderData> Area;
  bool IsAreaShown = true;
  // Whether the hero can see it again.
  bool IsRepeated = false;
  // Whether it takes its objects and places from the map.
  bool IsTemplate = false;
};

std::vector<MapScene> FindMapScenes(const GameConfig& config);
// Where the scene leaves the hero. None when it does not move him.
std::optional<glm::vec3> FindLastPlaceOfHero(const MapScene& scene);
// Whether the hero can use the obstacle before any scene or quest changes that.
bool IsAreaShownAtFirst(const ObstaclePlacementConfig& obstacle);

}  // namespace Varnholt::Common

/*
 * Builds two kinds of obstacles, plain ones and those with a numbered state. Both generators pick
 * out the save record and the type, then let CreateObstacle find the place and the hex and set up
 * the common parts. They add their own components to the builder that comes back and call
 * SaveIfNew last, so that the entity is complete by then. Obstacles that should no longer exist,
 * such as the platform of an owned skin, are skipped before anything is made.
 */
#include <optional>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleAdditionalConfig.h"
#include "Configs/Obstacles/ObstacleType.h"

namespace Varnholt::Common {
namespace {

// The transform and the hex belong together: a moved obstacle must be put on the hex under its new
// position, not on the one in the config.
struct Place {
  C_Transform Transform;
  HexCoords Hex;
};

// A scenario may have moved the obstacle to one of its other places.
Place PlaceOf(std::string_view kind, const ObstaclePlacementConfig& config, int index) {
  // The result is empty when the config has no place with this index.
  const std::optional<C_Transform> moved = FindObstaclePlace(config, index);
  if (moved && index != ConfiguredPlace) return {*moved, HexCoords::FromPoint(moved->Position)};
  if (!moved) {
    EngineLoggerUtils::Error("Composite", "{} {} has not TransformsParams with transform index '{}'.", kind,
                             config.FullIdTag.ToString(), index);
  }
  // The configured place takes its hex straight from the config instead of working it out from the
  // position. An index without a place also ends here, after the log line.
  return {config.Transform(), config.Coords};
}

// What obstacles of both kinds have in common. None when there is no hex for it.
template <class Config, class Record>
std::optional<MapObjectBuilder> CreateObstacle(const MapEntityGeneratorParameters& parameters,
                                               std::string_view kind, const Config& config,
                                               const CollidersConfig& type, const Record* saved,
                                               bool isAreaShownAtFirst) {
  // Without a record the obstacle stands at its configured place, and the caller's default decides
  // about the area.
  const int placeIndex = saved ? saved->TransformIdx : ConfiguredPlace;
  const bool isAreaShown = saved ? saved->IsInteractionAreaShown : isAreaShownAtFirst;
  const Place place = PlaceOf(kind, config, placeIndex);
  const Engine::Entity hex = FindHex(parameters, kind, config.FullIdTag.Id, place.Hex);
  if (!hex) return {};

  MapObjectBuilder obstacle(
      parameters, fmt::format("{}_{}_{}", kind, Engine::EnumName(config.Type), config.Coords.ToText()));
  obstacle.Register(saved);
  // The index is kept on the entity beside the transform, since the transform alone does not tell
  // which place was chosen.
  obstacle.Add(C_FullIdTag{config.FullIdTag}, C_ObstacleTransformIdx{placeIndex});
  obstacle.AddOff(C_WaitViewTag{}, C_Interaction{});
  // The wish to show the area is stored even while the obstacle is hidden. The colliders of the
  // area follow it below only when the obstacle is shown at once.
  obstacle.AddSwitched(C_InteractiveAreaShown{}, isAreaShown);
  obstacle.Place(place.Transform);
  obstacle.SetColliders(type);
  obstacle.StandOn(hex);
  if (IsOpen(parameters.World, hex)) {
    obstacle.Show();
    parameters.World.Enable<CS_InteractableColliders>(obstacle, isAreaShown);
  } else {
    obstacle.HideUntil({HexRequirement(config.Coords.ToId())});
  }
  // The builder goes back unfinished: the caller still has to add the components of its kind and
  // call SaveIfNew.
  return obstacle;
}

// False when the additional config is absent or of another type, because the cast then gives null
// and the list of skins is not searched.
bool IsSkinOwned(const MapEntityGeneratorParameters& parameters, const ObstacleConfig& config) {
  const auto* const platform =
      dynamic_cast<const SkinPlatformAdditionalConfig*>(config.AdditionalConfig.get());
  const std::vector<int>& skins = parameters.GameSerializable.SkinsSerializable.Skins;
  return platform && std::find(skins.begin(), skins.end(), platform->SkinId) != skins.end();
}

}  // namespace

void ObstacleEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const ObstacleConfig& config : parameters.MapConfig.Obstacles) {
    const bool isSkinPlatform = config.Type == ObstacleType::SkinPlatform;
    // Checked before CreateObstacle, so the platform of an owned skin leaves neither an entity nor
    // a log line.
    if (isSkinPlatform && IsSkinOwned(parameters, config)) continue;
    const ObstacleTypeConfig& type =
        parameters.GameConfig.GameObjectConfigs.GetObstacleTypeConfig(config.Type);
    // Either of the two config flags shows the area at first, and an unset IsInteractionEnable
    // counts as false. A saved obstacle uses its record instead.
    std::optional<MapObjectBuilder> obstacle =
        CreateObstacle(parameters, "Obstacle", config, type,
                       FindIn(parameters.GameSerializable.GameWorld.ObstaclesById, config.FullIdTag.Id),
                       config.IsInteractionAreaVisible || config.IsInteractionEnable.value_or(false));
    if (!obstacle) continue;

    obstacle->Add(C_ObstacleTag{}, C_ObstacleConfig{&config}, C_ObstacleTypeConfig{&type});
    if (isSkinPlatform) obstacle->Add(C_SkinPlatformTag{});
    // The tag depends on the class of the additional config, not on the obstacle's type. The cast
    // gives null when there is no additional config.
    if (dynamic_cast<const ObstacleBonusAdditionalConfig*>(config.AdditionalConfig.get())) {
      obstacle->Add(C_ObstacleWithBonusTag{});
    }
    obstacle->SaveIfNew();
  }
}

void StateableObstaclesEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const StateableObstacleConfig& config : parameters.MapConfig.StateableObstacles) {
    const StateableObstacleSerializable* const saved =
        FindIn(parameters.GameSerializable.GameWorld.StateableObstaclesById, config.FullIdTag.Id);
    if (saved && saved->StateIdx < 0) continue;  // the obstacle is gone
    const StateableObstacleTypeConfig& type =
        parameters.GameConfig.GameObjectConfigs.GetStateableObstacleTypeConfig(config.Type);
    // A saved index that the type does not have falls back to the first state. If the type has no
    // state 7, a saved 7 gives 0, while a saved -1 never gets this far.
    const int state = saved && HasState(type, saved->StateIdx) ? saved->StateIdx : 0;
    std::optional<MapObjectBuilder> obstacle =
        CreateObstacle(parameters, "StateableObstacle", config, type, saved, config.IsInteractionAreaVisible);
    if (!obstacle) continue;

    obstacle->Add(C_StateableObstacleTag{}, C_StateableObstacleConfig{&config},
                  C_StateableObstacleTypeConfig{&type}, C_Index{state});
    obstacle->SaveIfNew();
  }
}

}  // namespace Varnholt::Common

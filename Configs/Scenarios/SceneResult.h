#pragma once

#include <string>

#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Common {

// Which mark a phase of a scene leaves.
enum class Trace {
  // As phases about the screen, the camera or a pause.
  None,
  // Something that no save tells of: where the hero stood, what he was given.
  Unsaved,
  // All marks that follow are in the save.
  Token,
  MonsterAwake,
  MonsterPeaceful,
  ObstaclePlace,
  ObstacleState,
  AreaShown,
  TurnedOn
};

// What a phase leaves behind. Each kind of phase tells it beside its data, for all scenes that were not
// played to their end:
//
// 1. The player has left the scene in the middle. What it leaves behind is there at the next start.
// 2. A new version of the game has put the scene behind the player. What saves keep of it is made up for.
struct SceneResult {
  Common::Trace Trace = Common::Trace::None;
  FullIdTag Object;
  // Each kind of mark has one of these.
  bool IsOn = false;
  // An index, as in the phase.
  int Place = 0;
  // An index, or -1 for an obstacle that is gone.
  int State = 0;
  std::string Token;

  static SceneResult OfTurningOff(const FullIdTag& object) {
    return object.ObjectType == ObjectType::StateableObstacle
               ? SceneResult{.Trace = Common::Trace::ObstacleState, .Object = object, .State = -1}
               : SceneResult{.Trace = Common::Trace::TurnedOn, .Object = object};
  }
};

}  // namespace Varnholt::Common

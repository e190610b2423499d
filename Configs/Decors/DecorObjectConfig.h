#pragma once

#include "Configs/Decors/DecorObjectType.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

// Something that only looks good.
struct DecorObjectConfig : PlacementConfig {
  static const Engine::Record& Description();

  glm::vec3 Scale{1};
  DecorObjectType Type = DecorObjectType::Flower;
};

}  // namespace Varnholt::Common

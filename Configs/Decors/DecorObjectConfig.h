#pragma once

#include "Configs/Maps/PlacementConfig.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// Something that only looks good.
struct DecorObjectConfig : PlacementConfig {
  static const Engine::Record& Description();

  glm::vec3 Scale{1};
  DecorObjectType Type{};
};

}  // namespace Varnholt::Common

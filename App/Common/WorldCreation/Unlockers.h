#pragma once

#include <string_view>

#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

struct LockableConfig;
struct MapEntityGeneratorParameters;
struct UnlockerPositionConfig;

// Makes the platform on which the hero pays to open a lockable object or a teleport. `lockable` stands on
// `hex`, has its number and is locked. The platform's name is the prefix and that number.
Engine::Entity CreateUnlockerForEntity(const MapEntityGeneratorParameters& parameters,
                                       Engine::Entity lockable, Engine::Entity hex,
                                       const LockableConfig& config, const UnlockerPositionConfig& position,
                                       std::string_view namePrefix);

}  // namespace Varnholt::Common

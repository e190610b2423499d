#pragma once

#include <string>
#include <string_view>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Ecs/Entity.h"

// The platforms on which the hero pays to open something.
namespace Varnholt::Common {

struct C_Transform;
struct LockableConfig;
struct MapEntityGeneratorParameters;
struct UnlockerPositionConfig;

// Makes the platform of a lockable object or a teleport. `lockable` stands on `hex`, has its number and is
// locked. The platform's name is the prefix and that number.
Engine::Entity CreateUnlockerForEntity(const MapEntityGeneratorParameters& parameters,
                                       Engine::Entity lockable, Engine::Entity hex,
                                       const LockableConfig& config, const UnlockerPositionConfig& position,
                                       std::string_view namePrefix);

// The platform of a hex is made in two steps, because it waits for objects that are made after it. First the
// platform with its number and what has been paid, then its place and its states.
Engine::Entity CreateUnlocker(const MapEntityGeneratorParameters& parameters, Engine::Entity lockable,
                              Engine::Entity hex, std::string name);
void PlaceUnlocker(const MapEntityGeneratorParameters& parameters, Engine::Entity unlocker,
                   const C_Transform& lockable, const UnlockerPositionConfig& position,
                   const ItemAmounts& showRequirements, const ItemAmounts& unlockRequirements);

}  // namespace Varnholt::Common

#pragma once

#include <vector>

#include "Configs/Colliders/ColliderConfig.h"

namespace Varnholt::Common {

struct GameConfig;
struct ContractProviderConfig;
struct ConverterConfig;
struct DecorObjectConfig;
struct InteractionButtonConfig;
struct LockableObjectConfig;
struct MapChestConfig;
struct MonsterConfig;
struct ObstacleConfig;
struct OfferObjectConfig;
struct ResourceDepositConfig;
struct StateableObstacleConfig;
struct TeleportConfig;
struct WorkbenchConfig;

using Bodies = std::vector<ColliderConfig>;

// What blocks the way around the object. Each throws when its type has no entry.
Bodies BodiesOf(const GameConfig& config, const ResourceDepositConfig& object);
Bodies BodiesOf(const GameConfig& config, const DecorObjectConfig& object);
Bodies BodiesOf(const GameConfig& config, const WorkbenchConfig& object);
Bodies BodiesOf(const GameConfig& config, const ConverterConfig& object);
Bodies BodiesOf(const GameConfig& config, const ContractProviderConfig& object);
Bodies BodiesOf(const GameConfig& config, const MonsterConfig& object);
Bodies BodiesOf(const GameConfig& config, const ObstacleConfig& object);
Bodies BodiesOf(const GameConfig& config, const StateableObstacleConfig& object);
Bodies BodiesOf(const GameConfig& config, const OfferObjectConfig& object);
Bodies BodiesOf(const GameConfig& config, const MapChestConfig& object);
Bodies BodiesOf(const GameConfig& config, const LockableObjectConfig& object);
Bodies BodiesOf(const GameConfig& config, const TeleportConfig& object);
Bodies BodiesOf(const GameConfig& config, const InteractionButtonConfig& object);

}  // namespace Varnholt::Common

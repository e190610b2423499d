#pragma once

#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"
#include "Engine/Ecs/Entity.h"

// Makes the objects of a map, kind by kind. What does not stand on a hex of the map is left out, with a line
// in the log.
namespace Varnholt::Common {

struct MonsterConfig;
struct MonsterSerializable;

// Null when the monster is dead for good.
Engine::Entity GenerateMonster(const MapEntityGeneratorParameters& parameters, const MonsterConfig& config,
                               const MonsterSerializable* saved);

struct InteractionButtonEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
// Makes the deposits, and the rules for those that grow back.
struct DepositEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct DecorEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct ObstacleEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
// Monsters are made after the deposits that may shield them.
struct UnitEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
// Lockable objects are made after the deposits that some of them bring back.
struct LockableObjectEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
// Teleports are made after the lockable objects that may have to be open first.
struct TeleportEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
// The server also makes converters and contract providers of other maps whose contract runs, so that it can
// end.
struct ConverterEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct ContractProviderEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct RenderedWorkbenchesEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct ChestEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};
struct StateableObstaclesEntityGenerator final : IMapEntityGenerator {
  void GenerateEntities(const MapEntityGeneratorParameters& parameters) override;
};

}  // namespace Varnholt::Common

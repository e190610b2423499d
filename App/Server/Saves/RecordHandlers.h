#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

class DatabaseHandler;

// How the entities of one kind are saved.
struct RecordHandler {
  bool (*IsOfThisKind)(Engine::World& world, Engine::Entity entity);
  // Save and Delete are null for entities that need no record.
  void (*Save)(Engine::World& world, Engine::Entity entity, DatabaseHandler& database);
  void (*Delete)(Engine::World& world, Engine::Entity entity, DatabaseHandler& database);
};

// Null for an entity of no known kind.
const RecordHandler* FindRecordHandler(Engine::World& world, Engine::Entity entity);

}  // namespace Varnholt::Server

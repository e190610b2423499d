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
  // Both are null for what needs no record.
  void (*Save)(Engine::World& world, Engine::Entity entity, DatabaseHandler& database);
  void (*Delete)(Engine::World& world, Engine::Entity entity, DatabaseHandler& database);
};

// Null when there is none.
const RecordHandler* FindRecordHandler(Engine::World& world, Engine::Entity entity);

}  // namespace Varnholt::Server

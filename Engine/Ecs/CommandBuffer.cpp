#include "Engine/Ecs/CommandBuffer.h"

#include <utility>

#include "Engine/Core/Log.h"

namespace Engine {

void CommandBuffer::Play() {
  for (Command& command : std::exchange(_commands, {})) Play(command);
}

Entity CommandBuffer::Create(std::string name) {
  const Entity entity = _entities.Reserve();
  Record({Command::Create, entity, nullptr, std::make_shared<std::string>(std::move(name))});
  return entity;
}

void CommandBuffer::Record(Command command) {
  _commands.push_back(std::move(command));
}

void CommandBuffer::Play(Command& command) {
  const Entity entity = command.Target;
  switch (command.What) {
    case Command::Create:
      return _entities.Create(entity, std::move(*static_cast<std::string*>(command.Value.get())));
    case Command::Destroy: return _entities.Destroy(entity);
    case Command::Remove: return _entities.Remove(entity, *command.Type);
    case Command::Enable:
    case Command::Disable:
      if (!_entities.Enable(entity, *command.Type, command.What == Command::Enable)) ReportMissing(command);
      return;
    case Command::AddMissing:
      if (_entities.Find(entity, *command.Type)) return;
      [[fallthrough]];
    case Command::Add:
      if (void* const stored = _entities.Add(entity, *command.Type)) {
        command.Apply(stored, command.Value.get());
      }
      return;
    case Command::Set:
      if (void* const stored = _entities.Find(entity, *command.Type)) {
        command.Apply(stored, command.Value.get());
      } else {
        ReportMissing(command);
      }
      return;
  }
}

void CommandBuffer::ReportMissing(const Command& command) const {
  if (!_entities.IsAlive(command.Target)) return;
  Log::Info("[CommandBuffer] {} has no {} to change", _entities.Name(command.Target), command.Type->Name);
}

}  // namespace Engine

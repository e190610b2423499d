#pragma once

#include <string>

#include "Engine/Ecs/World.h"

namespace Engine {

// Changes that wait until Play().
//
// 1. They are played in the order of recording, and overwrite what the world became meanwhile.
// 2. Commands for an entity that is dead by then are skipped.
// 3. A buffer that is never played changes nothing. Several may be open at once, and a played one may be used
//    again.
class CommandBuffer {
 public:
  explicit CommandBuffer(World& world) : _entities(world._entities) {}
  CommandBuffer(const CommandBuffer&) = delete;
  CommandBuffer& operator=(const CommandBuffer&) = delete;

  void Play();

  // The handle is final: it may be stored anywhere, and means something from Play() on.
  Entity Create(std::string name);
  void Destroy(Entity entity) { Record({Command::Destroy, entity}); }

  // Sees to it that the entity has the component: what is there stays as it is.
  template <class T>
  void Add(Entity entity) {
    Put<T>(Command::AddMissing, entity, NewStored<T>());
  }
  // Adds it, or replaces its value: also the whole content of a buffer.
  template <class T>
  void Add(Entity entity, Content<T> value) {
    Put<T>(Command::Add, entity, NewStored<T>(std::move(value)));
  }
  // The same for a class component: this very object becomes the component.
  template <ClassComponent T, std::same_as<std::shared_ptr<T>> Pointer>
  void Add(Entity entity, Pointer object) {
    RequireObject(object.get(), ComponentOf<T>());
    Put<T>(Command::Add, entity, std::move(object));
  }
  // Replaces the component's value if the entity has it.
  template <class T>
  void Set(Entity entity, Content<T> value) {
    Put<T>(Command::Set, entity, NewStored<T>(std::move(value)));
  }
  template <class T>
  void Remove(Entity entity) {
    Record({Command::Remove, entity, &ComponentOf<T>()});
  }
  template <EnableableComponent T>
  void Enable(Entity entity, bool on = true) {
    Record({on ? Command::Enable : Command::Disable, entity, &ComponentOf<T>()});
  }
  // Adds an element to a buffer that is there.
  template <BufferComponent T>
  void Append(Entity entity, T element) {
    Record(Command::Set, entity, ComponentOf<T>(), std::move(element), &AppendTo<T>);
  }

 private:
  struct Command {
    enum Kind : uint8_t { Create, Destroy, AddMissing, Add, Set, Remove, Enable, Disable };

    Kind What;
    Entity Target;
    const ComponentType* Type = nullptr;
    std::shared_ptr<void> Value = nullptr;
    // Moves the value into what the world stores.
    void (*Apply)(void* stored, void* value) = nullptr;
  };

  template <class T, class... Value>
  static Stored<T> NewStored(Value&&... value) {
    if constexpr (ClassComponent<T>) {
      return std::make_shared<T>(std::forward<Value>(value)...);
    } else {
      return Stored<T>(std::forward<Value>(value)...);
    }
  }
  template <class T>
  void Put(Command::Kind kind, Entity entity, Stored<T> value) {
    Record(kind, entity, ComponentOf<T>(), std::move(value), &Assign<Stored<T>>);
  }
  template <class Value>
  static void Assign(void* stored, void* value) {
    *static_cast<Value*>(stored) = std::move(*static_cast<Value*>(value));
  }
  template <class T>
  static void AppendTo(void* stored, void* value) {
    static_cast<std::vector<T>*>(stored)->push_back(std::move(*static_cast<T*>(value)));
  }

  template <class Value>
  void Record(Command::Kind kind, Entity entity, const ComponentType& type, Value value,
              void (*apply)(void*, void*)) {
    Record({kind, entity, &type, std::make_shared<Value>(std::move(value)), apply});
  }
  void Record(Command command);
  void Play(Command& command);
  void ReportMissing(const Command& command) const;

  EntityStore& _entities;
  std::vector<Command> _commands;
};

}  // namespace Engine

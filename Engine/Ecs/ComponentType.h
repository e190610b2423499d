#pragma once

#include <new>
#include <string>
#include <typeinfo>

#include "Engine/Ecs/ComponentKind.h"

namespace Engine {

class Record;

// How a world keeps one component of an entity.
template <class T>
using Stored = std::conditional_t<ClassComponent<T>, std::shared_ptr<T>, Content<T>>;

template <class T>
Content<T>* ContentOf(void* stored) {
  if constexpr (ClassComponent<T>) {
    return stored ? static_cast<std::shared_ptr<T>*>(stored)->get() : nullptr;
  } else {
    return static_cast<Content<T>*>(stored);
  }
}

// The objects of one component: the elements of a buffer, or one.
struct ComponentObjects {
  void* First = nullptr;
  size_t Count = 0;
  size_t Size = 0;

  void* operator[](size_t index) const { return static_cast<char*>(First) + index * Size; }
};

// What worlds know of a type of component.
struct ComponentType {
  // The most types of components that a program may have.
  static constexpr int MostTypes = 512;

  // Counts from 0 in order of first use, and stays the same for the run.
  int Number = 0;
  ComponentKind Kind = ComponentKind::Data;
  std::string Name;
  // Null when the type is not described.
  const Record* (*Description)() = nullptr;

  // The room that a world needs for one component. Tags take none.
  size_t Size = 0;
  size_t Alignment = 1;
  void (*Construct)(void* place) = nullptr;
  // Null when components of this type need no destructor.
  void (*Destroy)(void* stored) = nullptr;
  ComponentObjects (*Objects)(void* stored) = nullptr;
};

// Gives the type its number and name. Throws when there are too many.
const ComponentType& Register(const std::type_info& name, ComponentType type);
const ComponentType& ComponentAt(int number);
// Throws when a class component would be without its object.
void RequireObject(const void* object, const ComponentType& type);

template <class T>
ComponentType DescribeComponent() {
  using Value = Stored<T>;
  ComponentType type;
  type.Kind = KindOf<T>();
  if constexpr (requires {
                  { T::Description() } -> std::same_as<const Record&>;
                }) {
    type.Description = [] { return &T::Description(); };
  }
  type.Size = std::is_empty_v<Value> ? 0 : sizeof(Value);
  type.Alignment = alignof(Value);
  type.Construct = [](void* place) { new (place) Value(); };
  if constexpr (!std::is_trivially_destructible_v<Value>) {
    type.Destroy = [](void* stored) { static_cast<Value*>(stored)->~Value(); };
  }
  type.Objects = [](void* stored) {
    if constexpr (BufferComponent<T>) {
      return ComponentObjects{ContentOf<T>(stored)->data(), ContentOf<T>(stored)->size(), sizeof(T)};
    } else {
      return ComponentObjects{ContentOf<T>(stored), 1, sizeof(T)};
    }
  };
  return type;
}

template <class T>
const ComponentType& ComponentOf() {
  static const ComponentType& type = Register(typeid(T), DescribeComponent<T>());
  return type;
}

}  // namespace Engine

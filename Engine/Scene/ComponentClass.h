#pragma once

#include <typeindex>

#include "Engine/Records/Record.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// A class of components that prefabs may name.
struct ComponentClass {
  std::string Name;
  std::type_index Type;
  const Record& (*Description)();
  Component& (*AddTo)(SceneObject& object);

  // Null when there is none.
  static const ComponentClass* Find(std::string_view name);
  static const ComponentClass* Of(const Component& component);
};

bool RegisterComponentClass(ComponentClass added);

// The address that the offsets of a component's fields count from.
inline void* WholeObject(Component& component) {
  return dynamic_cast<void*>(&component);
}

}  // namespace Engine

// In the .cpp of a component, so that prefabs may name its class and fill its fields:
//
//   DESCRIBE_COMPONENT(Door, _hinge, _openingTime);
//   DESCRIBE_COMPONENT_WITH(Door, .Optional("_lock").Callable<&Door::Open>("Open"), _hinge, _lock);
//
// The class declares `static const Engine::Record& Description();` and can be made without arguments. Its
// references and assets must be given, unless they are optional.
#define DESCRIBE_COMPONENT_WITH(T, attributes, ...)                                      \
  DESCRIBE_WITH(T, attributes, __VA_ARGS__);                                             \
  [[maybe_unused]] static const bool T##IsRegistered = ::Engine::RegisterComponentClass( \
      {#T, typeid(T), &T::Description,                                                   \
       [](::Engine::SceneObject& object) -> ::Engine::Component& { return object.Add<T>(); }})

#define DESCRIBE_COMPONENT(T, ...) DESCRIBE_COMPONENT_WITH(T, , __VA_ARGS__)

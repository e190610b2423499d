/*
 * Finds operations by name through the class descriptions of an object's components and calls
 * them, either directly or from a list of calls that data supplies. CallOperation and HasOperation
 * share one search, so they agree on which component answers. RunCalls hands the target, name and
 * argument of an entry to CallOperation.
 */
#include "Engine/Scene/EventCall.h"

#include <fmt/core.h>

#include "Engine/Core/Log.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

struct Callee {
  Component* Target = nullptr;
  const Record::Operation* Operation = nullptr;
};

Callee FindCallee(const SceneObject& object, std::string_view name) {
  for (const std::unique_ptr<Component>& component : object.Components()) {
    const ComponentClass* const itsClass = ComponentClass::Of(*component);
    if (!itsClass) continue;
    if (const Record::Operation* const operation = itsClass->Description().FindOperation(name)) {
      return {component.get(), operation};
    }
  }
  return {};
}

}  // namespace

bool CallOperation(const SceneObject& object, std::string_view name, const std::string& argument) {
  const Callee callee = FindCallee(object, name);
  // FindCallee sets both pointers together or neither, so this one check covers Target as well.
  if (callee.Operation) (*callee.Operation)(WholeObject(*callee.Target), argument);
  return callee.Operation != nullptr;
}

bool HasOperation(const SceneObject& object, std::string_view name) {
  return FindCallee(object, name).Operation != nullptr;
}

DESCRIBE_WITH(EventCall, .Json("Target", "target").Json("Call", "call").Json("Argument", "with"), Target,
              Call, Argument);

void RunCalls(EventCalls calls) {
  for (const EventCall& call : calls) {
    Guard(call.Call, [&] {
      // The result is dropped, so a name that no component has passes as silently as an empty
      // target.
      if (call.Target) CallOperation(*call.Target, call.Call, call.Argument);
    });
  }
}

}  // namespace Engine

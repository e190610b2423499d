#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Engine/Records/Record.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// Runs an operation by its name, on the first component of the object that has it. False when none has. The
// component's description lists them: .Callable<&Door::Open>("Open")
bool CallOperation(const SceneObject& object, std::string_view operation, const std::string& argument = "");
bool HasOperation(const SceneObject& object, std::string_view operation);

// What data wire to an event, for example to the click of a button:
//
//   "Clicked": [{"target": "Panel/Door", "call": "Open", "with": "slowly"}]
struct EventCall {
  static const Record& Description();

  Ref<SceneObject> Target;
  std::string Call;
  std::string Argument;
};
using EventCalls = std::vector<EventCall>;

// One after the other. A fault ends only the call that it happens in. By value, because a call may destroy
// the component that holds the list.
void RunCalls(EventCalls calls);

}  // namespace Engine

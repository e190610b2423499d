#include "Engine/Core/StateMachine.h"

#include <fmt/core.h>

namespace Engine {

void ConditionMachine::AddState(std::string name, Action enter, Action exit) {
  _states.push_back({std::move(name), std::move(enter), std::move(exit), {}});
}

void ConditionMachine::AddTransition(std::string_view from, std::string_view to, Condition condition) {
  _states[Find(from)].Transitions.push_back({Find(to), std::move(condition)});
}

void ConditionMachine::Init() {
  Enter(0);
}

void ConditionMachine::OnLogic() {
  if (_active == SIZE_MAX) return;
  for (const Transition& transition : _states[_active].Transitions) {
    if (!transition.Holds()) continue;
    if (_states[_active].Exit) _states[_active].Exit();
    Enter(transition.To);
    return;
  }
}

std::string_view ConditionMachine::ActiveState() const {
  return _active == SIZE_MAX ? std::string_view() : _states[_active].Name;
}

size_t ConditionMachine::Find(std::string_view name) const {
  for (size_t i = 0; i < _states.size(); ++i) {
    if (_states[i].Name == name) return i;
  }
  throw std::logic_error(fmt::format("The state machine has no state \"{}\"", name));
}

void ConditionMachine::Enter(size_t state) {
  _active = state;
  if (_states[state].Enter) _states[state].Enter();
}

}  // namespace Engine

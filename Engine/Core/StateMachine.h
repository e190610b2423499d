#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

// States that wait for named triggers: the flow of the application and of a session. `Data` is what all
// states share.
//
// 1. A trigger acts inside the call: exit, then entry. Without a transition from the active state it does
// nothing.
// 2. Entries may fire triggers themselves, so one call may pass through several states.
// 3. When an entry throws, the machine stays in the new state.
template <class StateId, class TriggerId, class Data = int>
class TriggerMachine {
 public:
  class State {
   public:
    virtual ~State() = default;

   protected:
    // Called once, when the state is added.
    virtual void Init() {}
    virtual void OnEnter() {}
    virtual void OnLogic() {}
    virtual void OnExit() {}

    TriggerMachine& Machine() const { return *_machine; }
    StateId Id() const { return _id; }

   private:
    friend class TriggerMachine;

    TriggerMachine* _machine = nullptr;
    StateId _id{};
  };

  explicit TriggerMachine(Data data = {}) : _data(std::move(data)) {}
  TriggerMachine(const TriggerMachine&) = delete;
  TriggerMachine& operator=(const TriggerMachine&) = delete;
  virtual ~TriggerMachine() = default;

  // The first one is the start state unless another is named.
  void AddState(StateId id, std::unique_ptr<State> state) {
    if (_states.empty()) _start = id;
    State& added = *(_states[id] = std::move(state));
    added._machine = this;
    added._id = id;
    added.Init();
  }
  void AddTriggerTransition(TriggerId trigger, StateId from, StateId to) {
    _transitions[{from, trigger}] = to;
  }
  void SetStartState(StateId id) { _start = id; }

  // Enters the start state.
  void Init() { Enter(_start); }
  virtual void OnLogic() {
    if (_active) _active->OnLogic();
  }
  void Trigger(TriggerId trigger) {
    if (!_active) return;
    const auto transition = _transitions.find({_active->_id, trigger});
    if (transition == _transitions.end()) return;
    _active->OnExit();
    Enter(transition->second);
  }

  // Null before Init.
  State* ActiveState() const { return _active; }
  Data& GetData() { return _data; }

 private:
  void Enter(StateId id) {
    const auto state = _states.find(id);
    if (state == _states.end())
      throw std::logic_error("The state machine lacks a state that it should enter");
    _active = state->second.get();
    _active->OnEnter();
  }

  Data _data;
  std::map<StateId, std::unique_ptr<State>> _states;
  std::map<std::pair<StateId, TriggerId>, StateId> _transitions;
  StateId _start{};
  State* _active = nullptr;
};

// States of an enum that their owner moves by name, with what happens on the way.
template <class StateId>
class LambdaStateMachine {
 public:
  struct Actions {
    // Gets the state before.
    std::function<void(StateId)> Enter;
    // Gets the state that is left.
    std::function<void(StateId)> Exit;
    // Both get the seconds since their last call.
    std::function<void(float)> Update, LateUpdate;
  };

  // Only for states at which something happens.
  void AddState(StateId id, Actions actions) {
    if (!_actions.emplace(id, std::move(actions)).second)
      throw std::logic_error("A state of a machine was added twice");
  }

  // The state whose number is 0, until another is set.
  StateId CurrentState() const { return _current; }
  // Setting the current state leaves it and enters it again.
  void SetState(StateId next) {
    Run(&Actions::Exit, _current);
    const StateId previous = std::exchange(_current, next);
    Run(&Actions::Enter, previous);
  }
  void Update(float seconds) { Run(&Actions::Update, seconds); }
  void LateUpdate(float seconds) { Run(&Actions::LateUpdate, seconds); }

 private:
  template <class Argument>
  void Run(std::function<void(Argument)> Actions::*action, Argument argument) {
    const auto found = _actions.find(_current);
    if (found != _actions.end() && found->second.*action) (found->second.*action)(argument);
  }

  std::map<StateId, Actions> _actions;
  StateId _current{};
};

// Named states that are left when a condition holds: the animations of an object that is hit, grows and
// fades.
class ConditionMachine {
 public:
  using Action = std::function<void()>;
  using Condition = std::function<bool()>;

  // The first one is the start state.
  void AddState(std::string name, Action enter = {}, Action exit = {});
  // Tried in order of adding. From a state to itself it leaves and enters again.
  void AddTransition(std::string_view from, std::string_view to, Condition condition);

  // Enters the start state, without leaving the one that was active.
  void Init();
  // Takes at most one transition.
  void OnLogic();

  // Empty before Init.
  std::string_view ActiveState() const;

 private:
  struct Transition {
    size_t To;
    Condition Holds;
  };
  struct State {
    std::string Name;
    Action Enter, Exit;
    std::vector<Transition> Transitions;
  };

  size_t Find(std::string_view name) const;
  void Enter(size_t state);

  std::vector<State> _states;
  size_t _active = SIZE_MAX;
};

}  // namespace Engine

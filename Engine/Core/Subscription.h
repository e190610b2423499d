#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace Engine {

// The right to be called. Ends with its scope.
//
// 1. End() takes effect with the next value: a publish that is under way still calls the subscriber once.
// 2. Destroying or replacing the subscription means that the scope is over: its callback never runs again,
//    because what it captured may be gone.
class Subscription {
 public:
  struct State {
    bool Ended = false;
    bool ScopeIsOver = false;
  };

  Subscription() = default;
  explicit Subscription(std::shared_ptr<State> state) : _state(std::move(state)) {}
  Subscription(Subscription&&) noexcept = default;
  Subscription& operator=(Subscription&& other) noexcept {
    std::swap(_state, other._state);
    other.Leave();
    return *this;
  }
  ~Subscription() { Leave(); }

  void End() {
    if (_state) _state->Ended = true;
  }

  bool IsActive() const { return _state && !_state->Ended; }

 private:
  void Leave() {
    if (_state) _state->Ended = _state->ScopeIsOver = true;
    _state.reset();
  }

  std::shared_ptr<State> _state;
};

// Subscriptions that end together. Can be cleared and used again, also by one of its own callbacks.
class Subscriptions {
 public:
  Subscriptions& operator+=(Subscription subscription) {
    _items.push_back(std::move(subscription));
    return *this;
  }
  void Clear() { std::exchange(_items, {}).clear(); }
  bool IsEmpty() const { return _items.empty(); }

 private:
  std::vector<Subscription> _items;
};

}  // namespace Engine

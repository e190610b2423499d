#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Core/MainThread.h"

namespace Engine {

// How an operation ended: with a value, or with words that say why there is none.
template <class T>
struct Outcome {
  std::optional<T> Value;
  std::string Error;
  bool IsLate = false;
  // The player or the one who asked has cancelled the operation.
  bool IsCancelled = false;

  explicit operator bool() const { return Value.has_value(); }
};

// The value of an operation that gives nothing but its end.
struct Done {};

// The side of an operation that waits for its end. The end comes exactly once, on the main thread and never
// inside the call that asks for it.
template <class T>
class Future {
 public:
  using Callback = std::function<void(const Outcome<T>&)>;

  // Several may listen, also after the end.
  void Then(Callback callback) const {
    if (!_state->End) {
      _state->Callbacks.push_back(std::move(callback));
    } else {
      _state->Thread.Post([state = _state, callback = std::move(callback)] { callback(*state->End); });
    }
  }
  // Null while the operation runs.
  const Outcome<T>* End() const { return _state->End ? &*_state->End : nullptr; }

  // The same future, but it ends at the latest after so many seconds: a late answer is dropped.
  Future Within(double seconds) const {
    const std::shared_ptr<State> limited = std::make_shared<State>(_state->Thread);
    // A listener may hold this future. If that held the listener, too, both would outlive the game.
    Then([limited = std::weak_ptr(limited)](const Outcome<T>& end) {
      if (const std::shared_ptr<State> waiting = limited.lock()) waiting->Finish(end);
    });
    _state->Thread.PostAfter(
        seconds, [limited] { limited->Finish({.Error = "There was no answer in time", .IsLate = true}); });
    return Future(limited);
  }

  // A request: wait for the end before anything else touches what the operation works on.
  void Cancel() const { _state->IsCancelled = true; }

 private:
  template <class>
  friend class Promise;

  struct State {
    explicit State(const MainThread& thread) : Thread(thread) {}

    void Finish(Outcome<T> end) {
      if (End) return;
      End = std::move(end);
      for (const Callback& callback : std::exchange(Callbacks, {})) {
        Guard("Answer", [&] { callback(*End); });
      }
    }

    MainThread Thread;
    std::optional<Outcome<T>> End;
    std::vector<Callback> Callbacks;
    std::atomic<bool> IsCancelled = false;
  };

  explicit Future(std::shared_ptr<State> state) : _state(std::move(state)) {}

  std::shared_ptr<State> _state;
};

// The side that does the work, on whatever thread. The first answer counts; when the last copy goes without
// one, for example because of an exception, the operation has failed.
template <class T>
class Promise {
 public:
  explicit Promise(const MainThread& thread) : _duty(std::make_shared<Duty>(thread)) {}

  Future<T> GetFuture() const { return Future<T>(_duty->State); }
  void Succeed(T value) const { _duty->Answer({.Value = std::move(value)}); }
  void Fail(std::string error) const { _duty->Answer({.Error = std::move(error)}); }
  void Cancel(std::string error) const { _duty->Answer({.Error = std::move(error), .IsCancelled = true}); }
  bool IsCancelled() const { return _duty->State->IsCancelled; }

 private:
  using FutureState = typename Future<T>::State;

  struct Duty {
    explicit Duty(const MainThread& thread) : State(std::make_shared<FutureState>(thread)) {}
    ~Duty() { Answer({.Error = "The operation ended without an answer"}); }

    void Answer(Outcome<T> end) const {
      State->Thread.Post([state = State, end = std::move(end)] { state->Finish(end); });
    }

    std::shared_ptr<FutureState> State;
  };

  std::shared_ptr<Duty> _duty;
};

}  // namespace Engine

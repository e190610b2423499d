#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>

namespace Engine {

class Routines;
class SceneObject;

// Work that is spread over frames:
//
//   Routine RaidWindow::CountUp(int to) {
//     for (int i = 0; i <= to; ++i) {
//       _label->SetText(std::to_string(i));
//       co_await Seconds(0.1);
//     }
//     const Routine showing = ShowReward();
//     co_await showing;           // another routine; goes on in the frame in which that one ends
//   }
//
//   _counting = StartRoutine(Object(), CountUp(12));
//
// 1. Starting runs the first step inside the call.
// 2. A routine ends with its host: when that is deactivated or destroyed. Nothing brings it back.
// 3. Stopping also ends what the routine waits for, and no later line of it runs. It may stop itself.
// 4. Take parameters by value: a reference is gone by the second step.
// 5. What owns something gets its name in a line before `co_await`, and so does every routine: g++ 12
// destroys some of what is made in such an expression twice. The forms that could go wrong do not compile.
class Routine {
 public:
  class promise_type;

  Routine() = default;

  // Waits for its next step, or for that of a routine it waits for.
  bool IsRunning() const;
  void Stop() const;

 private:
  friend class Routines;
  struct Steps;

  explicit Routine(std::shared_ptr<Steps> steps) : _steps(std::move(steps)) {}

  std::shared_ptr<Steps> _steps;
};

// What a routine can wait for, besides another routine.
struct RoutineWait {
  enum class Kind { Frames, Seconds, Condition, EndOfFrame } What;
  double Amount = 0;
  std::function<bool()> Condition = {};
};
inline RoutineWait Frames(int count) {
  return {RoutineWait::Kind::Frames, static_cast<double>(count)};
}
inline RoutineWait Seconds(double seconds) {
  return {RoutineWait::Kind::Seconds, seconds};
}
// Waits until the condition holds. It is tested in each frame, the first time in the next one.
template <std::predicate Condition>
RoutineWait Until(Condition&& condition) {
  static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                "This condition owns something: give it a name in the line before");
  return {RoutineWait::Kind::Condition, 0, std::forward<Condition>(condition)};
}
// Waits until the frame is drawn.
inline RoutineWait EndOfFrame() {
  return {RoutineWait::Kind::EndOfFrame};
}

// What the compiler asks of a routine; of no use to anyone else.
class Routine::promise_type {
 public:
  struct NestedWait {
    Steps& Waiting;
    std::shared_ptr<Steps> Nested;

    // A routine that ends with its first step makes nobody wait.
    bool await_ready() const;
    void await_suspend(std::coroutine_handle<>) const {}
    // Passes on what the nested routine threw.
    void await_resume() const;
  };

  Routine get_return_object();
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();
  std::suspend_always await_transform(RoutineWait wait);
  // One that has been started already belongs to the routine that waits for it.
  NestedWait await_transform(const Routine& nested);
  template <std::same_as<Routine> Unnamed>
  std::suspend_always await_transform(Unnamed&&) {
    static_assert(!std::same_as<Unnamed, Routine>, "Give the routine a name in the line before");
    return {};
  }

 private:
  Steps* _steps = nullptr;
};

// Refused with a log line while the host is inactive: a wait that must outlive a hidden panel needs another
// host.
Routine StartRoutine(SceneObject& host, const Routine& routine);
// Hosted by the application: lasts until its end.
Routine StartRoutine(const Routine& routine);
// Keeps the lambda, and with it what it captured, for as long as the routine runs.
template <std::invocable Body>
Routine RunKept(Body body) {
  const Routine routine = body();
  co_await routine;
}
template <std::invocable Body>
Routine StartRoutine(SceneObject& host, Body body) {
  return StartRoutine(host, RunKept(std::move(body)));
}
template <std::invocable Body>
Routine StartRoutine(Body body) {
  return StartRoutine(RunKept(std::move(body)));
}
// Ends all that the object hosts.
void StopRoutines(const SceneObject& host);

}  // namespace Engine

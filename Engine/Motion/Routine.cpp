#include "Engine/Motion/Routine.h"

#include "Engine/App/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Motion/Routines.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// A coroutine and what it waits for. Its frame must not be destroyed while anything in it runs, a nested
// routine or a condition included: stopping it then only leaves a mark.
struct Routine::Steps {
  std::coroutine_handle<promise_type> Coroutine;
  std::shared_ptr<Steps> Nested;
  RoutineWait Wait{RoutineWait::Kind::Frames};
  // Set by Arm() when the wait begins.
  int64_t DueFrame = -1;
  double DueTime = 0;
  std::exception_ptr Error;
  bool HasBegun = false;
  bool IsInStep = false;
  bool IsStopped = false;
  // Stepped by the routine that waits for it.
  bool IsAwaited = false;

  ~Steps() { Destroy(); }

  bool IsOver() const { return !Coroutine; }

  void Begin() {
    HasBegun = true;
    Step([] { return true; });
  }

  // The innermost routine goes on if its wait is over; each that ends hands on to the one that waits for it.
  void Advance(const Clock& clock, bool isEndOfFrame) {
    Step([&] {
      if (const std::shared_ptr<Steps> nested = Nested) {
        nested->Advance(clock, isEndOfFrame);
        return nested->IsOver();
      }
      return IsDue(clock, isEndOfFrame);
    });
  }

  template <class IsReady>
  void Step(const IsReady& isReady) {
    if (IsOver()) return;
    IsInStep = true;
    try {
      if (isReady() && !IsStopped) Coroutine.resume();
    } catch (...) {
      // A condition has thrown.
      Error = std::current_exception();
      IsStopped = true;
    }
    IsInStep = false;
    if (IsStopped || Coroutine.done()) Destroy();
  }

  void Stop() {
    IsStopped = true;
    if (const std::shared_ptr<Steps> nested = Nested) nested->Stop();
    if (!IsInStep) Destroy();
  }

  void Destroy() {
    if (Coroutine) std::exchange(Coroutine, nullptr).destroy();
    // The routine's handle may live on; what its condition holds should not.
    Wait.Condition = nullptr;
  }

  bool IsDue(const Clock& clock, bool isEndOfFrame) const {
    if ((Wait.What == RoutineWait::Kind::EndOfFrame) != isEndOfFrame) return false;
    return isEndOfFrame || (clock.FrameCount() >= DueFrame && clock.GameTime() >= DueTime &&
                            (!Wait.Condition || Wait.Condition()));
  }

  // Notes when the wait that has just begun ends.
  void Arm(const Clock& clock) {
    if (Nested) return Nested->Arm(clock);
    if (DueFrame >= 0) return;
    // Sums of frame times miss round numbers by a hair.
    constexpr double tolerance = 1e-6;
    const bool isFrames = Wait.What == RoutineWait::Kind::Frames;
    DueFrame = clock.FrameCount() + (isFrames ? std::max<int64_t>(1, static_cast<int64_t>(Wait.Amount)) : 1);
    DueTime = isFrames ? 0 : clock.GameTime() + Wait.Amount - tolerance;
  }
};

bool Routine::IsRunning() const {
  return _steps && !_steps->IsOver() && !_steps->IsStopped;
}

void Routine::Stop() const {
  if (const std::shared_ptr<Steps> steps = _steps) steps->Stop();
}

Routine Routine::promise_type::get_return_object() {
  const std::shared_ptr<Steps> steps = std::make_shared<Steps>();
  steps->Coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
  _steps = steps.get();
  return Routine(steps);
}

void Routine::promise_type::unhandled_exception() {
  _steps->Error = std::current_exception();
}

std::suspend_always Routine::promise_type::await_transform(RoutineWait wait) {
  _steps->Nested = nullptr;
  _steps->Wait = std::move(wait);
  _steps->DueFrame = -1;
  return {};
}

Routine::promise_type::NestedWait Routine::promise_type::await_transform(const Routine& nested) {
  _steps->Nested = nested._steps;
  return {*_steps, nested._steps};
}

bool Routine::promise_type::NestedWait::await_ready() const {
  if (Waiting.IsStopped) return false;
  if (!Nested) return true;
  Nested->IsAwaited = true;
  if (!Nested->HasBegun) Nested->Begin();
  return Nested->IsOver() && !Waiting.IsStopped;
}

void Routine::promise_type::NestedWait::await_resume() const {
  if (Nested && Nested->Error) std::rethrow_exception(std::exchange(Nested->Error, nullptr));
}

Routines::~Routines() {
  for (const Entry& entry : std::exchange(_entries, {})) entry.Steps->Stop();
}

Routine Routines::Start(SceneObject* host, const Routine& routine) {
  if (host && !host->IsActiveInTree()) {
    Log::Warning("[Routine] {} is inactive and starts none", host->Path());
    return {};
  }
  const std::shared_ptr<Routine::Steps> steps = routine._steps;
  if (!steps || steps->HasBegun) return routine;
  _entries.push_back({steps, host});
  steps->Begin();
  Settle(*steps, host);
  return routine;
}

void Routines::StopThoseOf(const SceneObject& host) {
  for (size_t i = 0; i < _entries.size(); ++i) {
    if (_entries[i].Host == &host) std::shared_ptr(_entries[i].Steps)->Stop();
  }
}

void Routines::Step(bool isEndOfFrame) {
  const size_t count = _entries.size();
  for (size_t i = 0; i < count; ++i) {
    const std::shared_ptr<Routine::Steps> steps = _entries[i].Steps;
    if (steps->IsAwaited) continue;
    steps->Advance(_clock, isEndOfFrame);
    Settle(*steps, _entries[i].Host.Get());
  }
  std::erase_if(_entries, [](const Entry& entry) { return entry.Steps->IsOver(); });
}

void Routines::Settle(Routine::Steps& steps, const SceneObject* host) {
  steps.Arm(_clock);
  if (!steps.Error) return;
  Guard(host ? host->Path() : "Routine",
        [&] { std::rethrow_exception(std::exchange(steps.Error, nullptr)); });
}

Routine StartRoutine(SceneObject& host, const Routine& routine) {
  return Application::Current().GetRoutines().Start(&host, routine);
}

Routine StartRoutine(const Routine& routine) {
  return Application::Current().GetRoutines().Start(nullptr, routine);
}

void StopRoutines(const SceneObject& host) {
  Application::Current().GetRoutines().StopThoseOf(host);
}

}  // namespace Engine

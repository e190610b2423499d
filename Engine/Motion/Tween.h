#pragma once

#include <concepts>
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <memory>

#include "Engine/Core/Ref.h"
#include "Engine/Motion/Ease.h"

namespace Engine {

class SceneObject;
class TweenNode;

DESCRIBED_ENUM(LoopMode, Restart, BackAndForth, AddUp);

// A handle to a change that runs over time:
//
//   Sequence()
//       .Append(MoveTo(*_door, opened, 0.5f).Ease(Ease::InOutSine))
//       .Join(ScaleTo(*_lamp, 1.0f, 0.2f).From(0.0f))
//       .Wait(0.3)
//       .Append([this] { PlaySound(); })
//       .OnCompleted([this] { ShowPanel(); })
//       .TiedTo(Object());
//
// 1. It starts by itself with the next tick, never inside the call, unless it is paused or part of a
// sequence.
// 2. It ends with the object that it is tied to and when what it changes is gone; it then completes nothing.
// 3. However it ends, its OnKilled runs once, last. To wait for a tween, listen there.
// 4. A handle to what has ended, or to nothing, is harmless: every call does nothing.
// 5. Callbacks may start, complete and kill anything, the tween itself included.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<TweenNode> node) : _node(std::move(node)) {}

  // Steps of a sequence. A step's own delay and loops count into its length.
  Tween Append(const Tween& step) const;
  Tween Append(std::function<void()> callback) const;
  Tween Wait(double seconds) const;
  // Runs together with the step that was appended last.
  Tween Join(const Tween& step) const;
  Tween Insert(double at, const Tween& step) const;
  Tween Insert(double at, std::function<void()> callback) const;

  // A sequence runs linearly unless told otherwise, everything else slows down towards its end.
  Tween Ease(const Engine::Ease& ease) const;
  // The delay is waited once, but by a sequence in every loop.
  Tween Delay(double seconds) const;
  // -1 runs for ever.
  Tween Loops(int count, LoopMode mode = LoopMode::Restart) const;
  // The tween survives its end, to be restarted or played backwards.
  Tween Keep() const;
  Tween TiedTo(const SceneObject& object) const;

  // Each of these has one slot: a new callback takes the old one's place.
  Tween OnStarted(std::function<void()> callback) const;
  Tween OnCompleted(std::function<void()> callback) const;
  // Played backwards, it has reached its start.
  Tween OnRewound(std::function<void()> callback) const;
  Tween OnKilled(std::function<void()> callback) const;

  Tween Play() const;
  Tween Pause() const;
  Tween Restart() const;
  Tween PlayBackwards() const;

  // Jumps to the end and runs, inside the call, every callback that has not run yet, or none of them. What is
  // endless cannot be completed.
  enum class Callbacks { Run, Skip };
  void Complete(Callbacks callbacks = Callbacks::Run) const;
  // Ends where it is.
  void Kill() const;
  void CompleteAndKill() const;

  bool IsAlive() const;
  // Alive, and all of it has run.
  bool IsAtEnd() const;

 private:
  double BeginStep() const;
  void SetOff(bool isBackwards) const;

  std::shared_ptr<TweenNode> _node;
};

// An empty sequence has length 0 and still completes.
Tween Sequence();

// Also ends each sequence that has such a tween among its steps.
void KillTweensOf(const Referable& target);
bool HasTweens(const Referable& target);

// What a tween does to its target. A share of 0 is the start and 1 the end; eases and loops that add up go
// beyond.
class TweenChange {
 public:
  virtual ~TweenChange() = default;
  // Just before the first change: reads where it starts from.
  virtual void Begin() = 0;
  virtual void Apply(float share) = 0;
};

Tween StartTween(const Referable* target, std::shared_ptr<TweenChange> change, double seconds);

template <class T>
T Mix(const T& from, const T& to, float share) {
  return static_cast<T>(from + (to - from) * share);
}
inline glm::quat Mix(const glm::quat& from, const glm::quat& to, float share) {
  return glm::slerp(from, to, share);
}

// Changes a value from what a getter gives to another one.
template <class T>
class ValueChange final : public TweenChange {
 public:
  ValueChange(std::function<T()> get, std::function<void(const T&)> set, const T& to)
      : _get(std::move(get)), _set(std::move(set)), _to(to) {}

  void StartFrom(const T& from) {
    _hasFrom = true;
    _from = from;
    _set(from);
  }
  void Begin() override {
    if (!_hasFrom) _from = _get();
  }
  void Apply(float share) override { _set(share == 1.0f ? _to : Mix(_from, _to, share)); }

 private:
  std::function<T()> _get;
  std::function<void(const T&)> _set;
  T _from{}, _to;
  bool _hasFrom = false;
};

template <class T>
class ValueTween : public Tween {
 public:
  ValueTween(const Referable* target, std::shared_ptr<ValueChange<T>> change, double seconds)
      : Tween(StartTween(target, change, seconds)), _change(std::move(change)) {}

  // The first value. It is applied at once, also when the tween still has to wait. Comes first in a chain.
  template <class Value>
  Tween From(const Value& value) const {
    _change->StartFrom(T(value));
    return *this;
  }

 private:
  std::shared_ptr<ValueChange<T>> _change;
};

// Any value of any object. `get` and `set` are methods or functions that take the target:
//
//   Animate(*_slider, &Slider::Value, &Slider::SetValue, 1.0f, 0.3)
template <std::derived_from<Referable> Target, class Get, class Set, class To>
auto Animate(Target& target, Get get, Set set, const To& to, double seconds) {
  using T = std::remove_cvref_t<std::invoke_result_t<Get, Target&>>;
  return ValueTween<T>(&target,
                       std::make_shared<ValueChange<T>>(
                           [&target, get] { return std::invoke(get, target); },
                           [&target, set](const T& value) { std::invoke(set, target, value); }, T(to)),
                       seconds);
}

}  // namespace Engine

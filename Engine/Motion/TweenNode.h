#pragma once

#include <cstdint>

#include "Engine/Motion/Tween.h"

namespace Engine {

// What stands behind a Tween: a stretch of time with loops, either a change of something or a sequence of
// other nodes. A parent moves its children; the roots are moved by Tweens.
class TweenNode {
 public:
  using Callback = std::shared_ptr<const std::function<void()>>;

  // One move along the time line. It is over as soon as a callback sets the root on another course: kills,
  // restarts, completes or turns it.
  struct Walk {
    const TweenNode& Root;
    int Course;
    bool RunsCallbacks;

    bool IsOver() const { return Root.Course != Course; }
    void Run(const Callback& callback) const {
      if (RunsCallbacks) Root.Run(callback);
    }
  };

  virtual ~TweenNode() = default;

  // The node's length with its delay and all loops.
  virtual double Length() const = 0;
  bool IsEndless() const { return Length() == std::numeric_limits<double>::infinity(); }
  virtual bool Touches(const Referable& target) const = 0;
  // What the node changes, or is tied to, is gone.
  bool IsLost() const { return (IsTied && !Owner) || HasLostTarget(); }

  // Moves a root on, or back when `isForwards` is false. A root that has lost what it changes ends.
  void Drive(double seconds, bool isForwards, bool runsCallbacks);
  void Complete(bool runsCallbacks);
  void End();

  // Called by the parent. Times count from the node's start, before its delay.
  void MoveForwards(double time, const Walk& walk);
  void MoveBackwards(double time, const Walk& walk);
  bool HasSetOff() const { return _hasSetOff; }
  double Time() const { return _time; }
  // Back to the start without a callback; what was changed gets its first value back.
  void Rewind();
  // To the start, leaving things as they are: the next run begins from there.
  void BeginAnew();

  // Lets go of everything that callbacks and steps hold. Only while none of them runs.
  virtual void Release();

  double Delay = 0;
  int LoopCount = 1;
  LoopMode Mode = LoopMode::Restart;
  Ease Shape;
  Callback Started, Completed, Rewound, Killed;
  Ref<const SceneObject> Owner;
  bool IsTied = false;
  bool IsKept = false;
  bool IsNested = false;
  bool IsPaused = false;
  bool IsBackwards = false;
  bool IsAlive = true;
  bool IsAtEnd = false;
  int Course = 0;
  // Which start of all tweens was the node's last one.
  int64_t StartNumber = 0;

 protected:
  virtual bool HasLostTarget() const = 0;
  virtual void Begin() {}
  virtual void Show(double time, const Walk& walk) = 0;
  virtual void RewindContent() = 0;
  virtual void BeginContentAnew() = 0;
  virtual void EndContent() {}

 private:
  void Run(const Callback& callback) const;
  void LogException() const;

  double _time = 0;
  bool _hasSetOff = false;
};

class ChangeNode final : public TweenNode {
 public:
  ChangeNode(const Referable* target, std::shared_ptr<TweenChange> change, double seconds)
      : _hasTarget(target), _target(target), _change(std::move(change)), _seconds(std::max(0.0, seconds)) {}

  double Length() const override;
  bool Touches(const Referable& target) const override { return _target == &target; }
  void Release() override;

 private:
  bool HasLostTarget() const override { return _hasTarget && !_target; }
  void Begin() override;
  void Show(double time, const Walk& walk) override;
  void RewindContent() override;
  void BeginContentAnew() override { _hasBegun = false; }

  bool _hasTarget;
  Ref<const Referable> _target;
  std::shared_ptr<TweenChange> _change;
  double _seconds;
  // The first value has been read; it stays for loops, restarts and the way back.
  bool _hasBegun = false;
};

class SequenceNode final : public TweenNode {
 public:
  double Length() const override;
  bool Touches(const Referable& target) const override;
  void Release() override;

  void Insert(double at, std::shared_ptr<TweenNode> node);
  void Insert(double at, TweenNode::Callback callback);
  void Lengthen(double to) { _content = std::max(_content, to); }
  double ContentLength() const { return _content; }

  // Where a step that joins begins.
  double LastStep = 0;

 private:
  struct Step {
    double At, End;
    std::shared_ptr<TweenNode> Node;
    Callback Call;
    bool HasRun = false;
  };

  void Insert(Step step);
  bool HasLostTarget() const override;
  void Show(double time, const Walk& walk) override;
  void RewindContent() override { _pass = 0, RewindSteps(); }
  void BeginContentAnew() override { _pass = 0, BeginStepsAnew(); }
  void EndContent() override;
  void RewindSteps();
  void BeginStepsAnew();

  double PassLength() const { return Delay + _content; }
  bool IsReversed(int64_t pass) const { return Mode == LoopMode::BackAndForth && pass % 2 != 0; }
  // The content's time, after delay, ease and direction of the pass.
  double ContentTime(int64_t pass, double at) const;
  void FinishPass(const Walk& walk);
  void ReturnToPreviousPass(const Walk& walk);

  void MoveContent(double to, const Walk& walk);
  void MoveContentForwards(double to, const Walk& walk);
  void MoveContentBackwards(double to, const Walk& walk);
  double NextEdge() const;

  // In order of time.
  std::vector<Step> _steps;
  double _content = 0;
  int64_t _pass = 0;
  // Before its first moment the content stands at -1: what lies at 0 is still to come.
  double _at = -1;
};

}  // namespace Engine

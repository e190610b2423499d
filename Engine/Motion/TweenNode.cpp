/*
 * Moves tweens along their time line: a root is driven by seconds, a sequence passes its time on
 * to its steps, and a ChangeNode turns it into a share for its TweenChange. Drive opens a Walk
 * that remembers the root's Course, and MoveForwards or MoveBackwards carries it down through
 * Show. End and Complete raise Course, so after a callback the code asks walk.IsOver() before it
 * touches state that may have changed. Rewind keeps the first value that Begin has read, while
 * BeginAnew has it read again.
 */
#include "Engine/Motion/TweenNode.h"

#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr double Endless = std::numeric_limits<double>::infinity();
// Sums of frame times miss round numbers by a hair.
constexpr double Tolerance = 1e-6;

double LengthOfLoops(double one, int count) {
  return count < 0 ? Endless : one * count;
}

}  // namespace

void TweenNode::Run(const Callback& callback) const {
  try {
    // Calls a copy, because the callback may put another one in its own place.
    if (callback) (*Callback(callback))();
  } catch (...) {
    LogException();
  }
}

void TweenNode::LogException() const {
  LogCurrentException(Owner ? Owner->Path() : "Tween");
}

void TweenNode::Drive(double seconds, bool isForwards, bool runsCallbacks) {
  if (IsLost()) return End();
  // The walk keeps the Course of this moment. If a callback ends or completes the tween meanwhile,
  // the check below leaves its new state alone. An exception from a change ends the tween; one
  // from a callback is only logged by Run.
  const Walk walk{*this, Course, runsCallbacks};
  try {
    isForwards ? MoveForwards(_time + seconds, walk) : MoveBackwards(_time - seconds, walk);
  } catch (...) {
    LogException();
    return End();
  }
  if (walk.IsOver() || (isForwards ? !IsAtEnd : _time > 0)) return;
  if (isForwards && !IsKept) return End();
  IsPaused = true;
}

void TweenNode::Complete(bool runsCallbacks) {
  if (IsAtEnd || IsEndless()) return;
  ++Course;
  Drive(Length(), true, runsCallbacks);
}

void TweenNode::End() {
  if (!IsAlive) return;
  // Set before Killed runs, so that a kill from inside that callback returns at once. The steps
  // end first, so a sequence's own Killed comes after theirs.
  IsAlive = false;
  ++Course;
  EndContent();
  Run(Killed);
}

void TweenNode::MoveForwards(double time, const Walk& walk) {
  if (IsAtEnd) return;
  const double length = Length();
  _time = time > length - Tolerance ? length : time;
  if (_time < Delay) return;
  if (!_hasSetOff) {
    _hasSetOff = true;
    Begin();
    walk.Run(Started);
    if (walk.IsOver()) return;
  }
  Show(_time, walk);
  if (walk.IsOver() || _time < length) return;
  IsAtEnd = true;
  walk.Run(Completed);
}

void TweenNode::MoveBackwards(double time, const Walk& walk) {
  IsAtEnd = false;
  // The delay is not played on the way back: with a delay of 0.3, a time of 0.2 becomes 0 and the
  // content is shown at 0.3, its first moment.
  _time = time <= Delay ? 0 : time;
  if (_hasSetOff) Show(std::max(_time, Delay), walk);
  if (walk.IsOver() || _time > 0) return;
  _hasSetOff = false;
  walk.Run(Rewound);
}

void TweenNode::Rewind() {
  RewindContent();
  _time = 0;
  _hasSetOff = IsAtEnd = false;
}

void TweenNode::BeginAnew() {
  BeginContentAnew();
  _time = 0;
  _hasSetOff = IsAtEnd = false;
}

void TweenNode::Release() {
  Started = Completed = Rewound = Killed = nullptr;
}

double ChangeNode::Length() const {
  return Delay + LengthOfLoops(_seconds, LoopCount);
}

void ChangeNode::Release() {
  TweenNode::Release();
  _change = nullptr;
}

void ChangeNode::Begin() {
  if (!std::exchange(_hasBegun, true)) _change->Begin();
}

void ChangeNode::Show(double time, const Walk&) {
  if (HasLostTarget()) return;
  // These defaults hold for the end and for a length of 0, which cannot be divided by. Otherwise,
  // without a delay, 0.7 seconds into loops of 0.5 give pass 1 and 0.4, which BackAndForth turns
  // into 0.6 and AddUp into 1 plus the eased 0.4.
  double pass = LoopCount < 0 ? 0 : LoopCount - 1, at = 1;
  if (time < Length() && _seconds > 0) {
    pass = std::floor((time - Delay + Tolerance) / _seconds);
    at = std::max(0.0, (time - Delay) / _seconds - pass);
  }
  if (Mode == LoopMode::BackAndForth && std::fmod(pass, 2) != 0) at = 1 - at;
  const float share = at == 1 ? 1.0f : Shape.At(static_cast<float>(at));
  _change->Apply(Mode == LoopMode::AddUp ? static_cast<float>(pass) + share : share);
}

void ChangeNode::RewindContent() {
  if (_hasBegun && !HasLostTarget()) _change->Apply(0);
}

double SequenceNode::Length() const {
  return LengthOfLoops(PassLength(), LoopCount);
}

bool SequenceNode::Touches(const Referable& target) const {
  return std::any_of(_steps.begin(), _steps.end(),
                     [&](const Step& step) { return step.Node && step.Node->Touches(target); });
}

void SequenceNode::Release() {
  TweenNode::Release();
  for (const Step& step : _steps) {
    if (step.Node) step.Node->Release();
  }
  _steps.clear();
}

void SequenceNode::Insert(double at, std::shared_ptr<TweenNode> node) {
  node->IsNested = true;
  const double end = std::max(0.0, at) + node->Length();
  Insert({at, end, std::move(node), nullptr});
}

void SequenceNode::Insert(double at, TweenNode::Callback callback) {
  Insert({at, at, nullptr, std::move(callback)});
}

void SequenceNode::Insert(Step step) {
  if (HasSetOff()) throw std::logic_error("A sequence that runs takes no more steps");
  step.At = std::max(0.0, step.At);
  step.End = std::max(step.At, step.End);
  Lengthen(step.End);
  // Goes behind those with the same start, so that steps at one moment run in the order they were
  // inserted. MoveContentForwards and NextEdge stop at the first later step and depend on this
  // order.
  const auto later = std::upper_bound(_steps.begin(), _steps.end(), step.At,
                                      [](double at, const Step& other) { return at < other.At; });
  _steps.insert(later, std::move(step));
}

// A sequence goes on as long as one of its steps still has what it changes.
bool SequenceNode::HasLostTarget() const {
  bool hasLost = false;
  for (const Step& step : _steps) {
    if (!step.Node) continue;
    if (!step.Node->IsLost()) return false;
    hasLost = true;
  }
  return hasLost;
}

void SequenceNode::Show(double time, const Walk& walk) {
  // An endless loop without length would never let the frame end: it passes once in each frame.
  constexpr double shortest = 0.001;
  const double passLength = PassLength();
  int64_t pass = LoopCount - 1;
  double at = passLength;
  if (IsEndless() && passLength < shortest) {
    pass = _pass + 1;
    at = -1;
  } else if (time < Length()) {
    pass = static_cast<int64_t>((time + Tolerance) / passLength);
    // An endless step makes passLength infinite. Pass 0 then takes the time as it is, because 0
    // times infinity is not a number.
    at = pass == 0 ? time : std::max(0.0, time - static_cast<double>(pass) * passLength);
  }
  while (_pass < pass && !walk.IsOver()) FinishPass(walk);
  while (_pass > pass && !walk.IsOver()) ReturnToPreviousPass(walk);
  if (!walk.IsOver() && at >= Delay) MoveContent(ContentTime(pass, at), walk);
}

double SequenceNode::ContentTime(int64_t pass, double at) const {
  double time = std::clamp(at - Delay, 0.0, _content);
  if (Shape.IsSet() && time > 0 && time < _content) {
    time = std::clamp<double>(Shape.At(static_cast<float>(time / _content)), 0, 1) * _content;
  }
  return IsReversed(pass) ? _content - time : time;
}

void SequenceNode::FinishPass(const Walk& walk) {
  MoveContent(ContentTime(_pass, PassLength()), walk);
  if (walk.IsOver()) return;
  ++_pass;
  if (Mode == LoopMode::Restart) RewindSteps();
  if (Mode == LoopMode::AddUp) BeginStepsAnew();
}

void SequenceNode::ReturnToPreviousPass(const Walk& walk) {
  if (_at >= 0) MoveContent(ContentTime(_pass, 0), walk);
  if (walk.IsOver()) return;
  --_pass;
  // In Restart and AddUp the steps stand at their start now, so they are first played to the end,
  // without callbacks, to be played back from there. A BackAndForth pass ends where the next
  // begins and needs no jump.
  if (Mode != LoopMode::BackAndForth) MoveContent(_content, {walk.Root, walk.Course, false});
}

void SequenceNode::RewindSteps() {
  // Last step first: if one step goes from 0 to 1 and the next from 1 to 2, the second puts back 1
  // and then the first puts back 0. The other order would leave 1.
  for (size_t i = _steps.size(); i-- > 0;) {
    if (_steps[i].Node) _steps[i].Node->Rewind();
    _steps[i].HasRun = false;
  }
  _at = -1;
}

void SequenceNode::BeginStepsAnew() {
  for (Step& step : _steps) {
    if (step.Node) step.Node->BeginAnew();
    step.HasRun = false;
  }
  _at = -1;
}

void SequenceNode::EndContent() {
  for (const Step& step : _steps) {
    if (step.Node) step.Node->End();
  }
}

void SequenceNode::MoveContent(double to, const Walk& walk) {
  if (to > _at) MoveContentForwards(to, walk);
  if (to < _at) MoveContentBackwards(to, walk);
}

// From edge to edge, where steps begin and end. So callbacks come in order of time and each step starts from
// what the others have done by then, however long the frame was.
void SequenceNode::MoveContentForwards(double to, const Walk& walk) {
  while (_at < to) {
    // With steps from 0 to 1 and from 1 to 2, a frame from 0.9 to 1.2 stops at 1: the first step
    // ends there before the second reads its start.
    _at = std::min(to, NextEdge());
    for (size_t i = 0; i < _steps.size() && _steps[i].At <= _at; ++i) {
      Step& step = _steps[i];
      if (step.Node && step.Node->IsLost()) step.Node->End();
      if (step.Node && step.Node->IsAlive) step.Node->MoveForwards(_at - step.At, walk);
      if (step.Call && !std::exchange(step.HasRun, true)) walk.Run(step.Call);
      if (walk.IsOver()) return;
    }
  }
}

double SequenceNode::NextEdge() const {
  double next = Endless;
  for (const Step& step : _steps) {
    if (step.At > _at) return std::min(next, step.At);
    if (step.End > _at) next = std::min(next, step.End);
  }
  return next;
}

// Callbacks between steps run only on the way forwards.
void SequenceNode::MoveContentBackwards(double to, const Walk& walk) {
  _at = to > 0 ? to : -1;
  for (size_t i = _steps.size(); i-- > 0;) {
    Step& step = _steps[i];
    if (step.At > _at) step.HasRun = false;
    if (!step.Node || !step.Node->HasSetOff() || !step.Node->IsAlive || step.Node->IsLost()) continue;
    const double time = to - step.At;
    // A step that ended earlier stays as it is: one of 0.5 seconds at 0 has Time 0.5, and going
    // back to 1.2 would ask it for 1.2, which is not less.
    if (time < 0 || _at < 0 || time < step.Node->Time()) step.Node->MoveBackwards(time, walk);
    if (walk.IsOver()) return;
  }
}

}  // namespace Engine

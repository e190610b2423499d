/*
 * Makes tween nodes, hands them to the application's Tweens, and steers them through Tween handles
 * that share ownership of the node. Nearly every method returns a handle, so calls can be chained.
 * On an empty handle the methods do nothing, and those that add steps, listeners or a new run also
 * need the tween to be alive. Adding a step to a live tween that is no sequence throws.
 */
#include "Engine/Motion/Tween.h"

#include "Engine/App/Application.h"
#include "Engine/Motion/TweenNode.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

Tweens& AllTweens() {
  return Application::Current().GetTweens();
}

// An empty function becomes null, so passing one to Listen clears the slot.
TweenNode::Callback Share(std::function<void()> callback) {
  return callback ? std::make_shared<const std::function<void()>>(std::move(callback)) : nullptr;
}

// The node may be null: it is touched only after IsAlive(), which demands one. A slot holds one
// callback, so a later one replaces the earlier.
void Listen(const Tween& tween, TweenNode* node, TweenNode::Callback TweenNode::*slot,
            std::function<void()> callback) {
  if (tween.IsAlive()) node->*slot = Share(std::move(callback));
}

SequenceNode& AsSequence(TweenNode& node) {
  if (SequenceNode* const sequence = dynamic_cast<SequenceNode*>(&node)) return *sequence;
  throw std::logic_error("Only a sequence takes steps");
}

}  // namespace

Tween Sequence() {
  const std::shared_ptr<TweenNode> node = std::make_shared<SequenceNode>();
  AllTweens().Start(node);
  return Tween(node);
}

Tween StartTween(const Referable* target, std::shared_ptr<TweenChange> change, double seconds) {
  const std::shared_ptr<TweenNode> node = std::make_shared<ChangeNode>(target, std::move(change), seconds);
  AllTweens().Start(node);
  return Tween(node);
}

void KillTweensOf(const Referable& target) {
  AllTweens().KillThoseOn(target);
}
bool HasTweens(const Referable& target) {
  return AllTweens().HasAnyOn(target);
}

// Where the next step begins.
double Tween::BeginStep() const {
  if (!IsAlive()) return 0;
  SequenceNode& sequence = AsSequence(*_node);
  // Noting the beginning lets a following Join start together with this step: with 2 seconds of
  // content, both are placed at 2.
  return sequence.LastStep = sequence.ContentLength();
}

Tween Tween::Append(const Tween& step) const {
  return Insert(BeginStep(), step);
}

Tween Tween::Append(std::function<void()> callback) const {
  return Insert(BeginStep(), std::move(callback));
}

Tween Tween::Wait(double seconds) const {
  // BeginStep() notes the beginning of the pause, so a Join right after it starts with the pause
  // and not behind it.
  const double at = BeginStep();
  if (IsAlive()) AsSequence(*_node).Lengthen(at + seconds);
  return *this;
}

Tween Tween::Join(const Tween& step) const {
  return Insert(IsAlive() ? AsSequence(*_node).LastStep : 0, step);
}

Tween Tween::Insert(double at, const Tween& step) const {
  // The sequence may have ended. Then the step must not run on its own either.
  if (!IsAlive()) step.Kill();
  // No second test of the sequence is needed: had it ended, the step would have been killed above.
  if (step.IsAlive()) AsSequence(*_node).Insert(at, step._node);
  return *this;
}

Tween Tween::Insert(double at, std::function<void()> callback) const {
  if (IsAlive()) AsSequence(*_node).Insert(at, Share(std::move(callback)));
  return *this;
}

// The type needs its namespace here, because inside the class the method hides its name.
Tween Tween::Ease(const Engine::Ease& ease) const {
  if (_node) _node->Shape = ease;
  return *this;
}

Tween Tween::Delay(double seconds) const {
  if (_node) _node->Delay = std::max(0.0, seconds);
  return *this;
}

Tween Tween::Loops(int count, LoopMode mode) const {
  if (!_node) return *this;
  // Any negative count is stored as -1, and 0 counts as 1.
  _node->LoopCount = count < 0 ? -1 : std::max(1, count);
  _node->Mode = mode;
  return *this;
}

Tween Tween::Keep() const {
  if (_node) _node->IsKept = true;
  return *this;
}

Tween Tween::TiedTo(const SceneObject& object) const {
  if (_node) AllTweens().Tie(*_node, object);
  return *this;
}

Tween Tween::OnStarted(std::function<void()> callback) const {
  Listen(*this, _node.get(), &TweenNode::Started, std::move(callback));
  return *this;
}

Tween Tween::OnCompleted(std::function<void()> callback) const {
  Listen(*this, _node.get(), &TweenNode::Completed, std::move(callback));
  return *this;
}

Tween Tween::OnRewound(std::function<void()> callback) const {
  Listen(*this, _node.get(), &TweenNode::Rewound, std::move(callback));
  return *this;
}

Tween Tween::OnKilled(std::function<void()> callback) const {
  Listen(*this, _node.get(), &TweenNode::Killed, std::move(callback));
  return *this;
}

Tween Tween::Play() const {
  // A tween that already runs forwards is left alone, so its Course does not change.
  if (IsAlive() && (_node->IsPaused || _node->IsBackwards)) SetOff(false);
  return *this;
}

Tween Tween::Pause() const {
  if (_node) _node->IsPaused = true;
  return *this;
}

Tween Tween::Restart() const {
  if (!IsAlive()) return *this;
  _node->Rewind();
  SetOff(false);
  return *this;
}

Tween Tween::PlayBackwards() const {
  if (IsAlive()) SetOff(true);
  return *this;
}

// Uses the node without a test, so callers check IsAlive() first.
void Tween::SetOff(bool isBackwards) const {
  ++_node->Course;
  _node->IsPaused = false;
  _node->IsBackwards = isBackwards;
  AllTweens().Start(_node);
}

void Tween::Complete(Callbacks callbacks) const {
  // The extra pointer keeps the node until the call returns, even if a callback drops the last
  // handle to it.
  if (IsAlive()) std::shared_ptr(_node)->Complete(callbacks == Callbacks::Run);
}

void Tween::Kill() const {
  if (IsAlive()) std::shared_ptr(_node)->End();
}

void Tween::CompleteAndKill() const {
  // A callback run by Complete() may overwrite or destroy this very handle; the copy makes sure
  // that Kill() reaches the same node.
  const Tween kept = *this;
  kept.Complete();
  kept.Kill();
}

bool Tween::IsAlive() const {
  return _node && _node->IsAlive;
}

bool Tween::IsAtEnd() const {
  return IsAlive() && _node->IsAtEnd;
}

}  // namespace Engine

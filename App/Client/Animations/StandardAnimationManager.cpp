/*
 * Turns configured lists of values into tweens and keeps the one that plays on each object in
 * _running. The play methods and SetShown lead to PlaySequenceOnTarget, which stops the old
 * animation, registers the new one and removes it once it has completed. The Get methods only
 * build tweens and register nothing, so their results can go into larger sequences. Init has to
 * come first, because the configs are read through a pointer that is null until then.
 */
#include "App/Client/Animations/StandardAnimationManager.h"

#include <fmt/core.h>

#include <utility>

#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Client {
namespace {

using Common::StandardAnimationSubType;
using Engine::CanvasGroup;
using Engine::SceneObject;
using Engine::Tween;

// One step of an animation: changes the target's scale or opacity to the value.
Tween StepTo(SceneObject& target, StandardAnimationSubType changed, float value, double seconds) {
  switch (changed) {
    case StandardAnimationSubType::Scale: return Engine::ScaleTo(target, value, seconds);
    case StandardAnimationSubType::ScaleX: return Engine::ScaleTo(target, Engine::Axis::X, value, seconds);
    case StandardAnimationSubType::Opaque: break;
  }
  // Only fading gets here: opacity belongs to the CanvasGroup and not to the transform.
  CanvasGroup* const group = target.Find<CanvasGroup>();
  if (!group) throw Common::VarnholtException(fmt::format("{} has no CanvasGroup to fade", target.Path()));
  return Engine::Animate(*group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, value, seconds);
}

// The icon swings out to one side on its way, and is fastest where it lands.
Tween FlyTo(SceneObject& icon, const glm::vec3& start, const glm::vec3& end, double seconds) {
  // For a way of (10, 0, 0) and a side of 0.3 the icon passes through start + (4, 3, 0): 40
  // percent along the way and 30 percent of its length to the side.
  const glm::vec3 way = end - start;
  const float side = Engine::Application::Current().GetLookChance().Range(-0.3f, 0.3f);
  const glm::vec3 via = start + way * 0.4f + glm::vec3(-way.y, way.x, 0) * side;
  return Engine::MoveThrough(icon, via, end, seconds).Ease(Engine::Ease::InQuad);
}

// A step of no duration that is completed at once, so the first value is set by the same code as
// the later ones.
void Begin(SceneObject& target, StandardAnimationSubType changed, float value) {
  StepTo(target, changed, value, 0).CompleteAndKill();
}

}  // namespace

const Common::StandardAnimationConfig& StandardAnimationManager::ConfigOf(Type type) const {
  // Static, because a reference to it is returned for types that have no config.
  static const Common::StandardAnimationConfig None;
  const auto* const found = Common::FindIn(_config->AnimationTypeConfigs, type);
  return found ? *found : None;
}

Tween StandardAnimationManager::GetStandardAnimationByType(Type type, SceneObject& target) const {
  const Common::StandardAnimationConfig& config = ConfigOf(type);
  const Tween sequence = Engine::Sequence();
  if (config.Values.empty()) return sequence;
  // The first value is set when the step begins, because something else may still move the target.
  sequence.Append(
      [&target, changed = config.SubType, first = config.Values.front()] { Begin(target, changed, first); });
  // Starts at 1, since the first value is set and not animated to. Values of 0, 1.2 and 1 give two
  // steps and last two step durations.
  for (size_t i = 1; i < config.Values.size(); ++i) {
    sequence.Append(StepTo(target, config.SubType, config.Values[i], config.StepDuration()));
  }
  return sequence.TiedTo(target);
}

void StandardAnimationManager::PlayParallelAnimationsByTypes(const std::vector<Type>& types,
                                                             SceneObject& target,
                                                             std::function<void()> completed,
                                                             WhenStopped whenStopped) {
  // Has to come before the first values are set: an animation that is completed when stopped would
  // overwrite them with its end values.
  TryForceStop(target);
  const Tween all = Engine::Sequence();
  for (const Type type : types) {
    // All start at 0 and run side by side, so the longest one decides when `completed` is called.
    all.Insert(0, GetStandardAnimationByType(type, target));
    // The first value is set at once, or the target would be seen for one frame as it was before.
    const Common::StandardAnimationConfig& config = ConfigOf(type);
    if (!config.Values.empty()) Begin(target, config.SubType, config.Values.front());
  }
  PlaySequenceOnTarget(all, target, std::move(completed), whenStopped);
}

void StandardAnimationManager::PlaySequenceOnTarget(const Tween& sequence, SceneObject& target,
                                                    std::function<void()> completed,
                                                    WhenStopped whenStopped) {
  TryForceStop(target);
  // Forgets animations whose objects are gone.
  std::erase_if(_running, [](const auto& entry) { return !entry.second.Sequence.IsAlive(); });
  _running[target.Id()] = {sequence, whenStopped};
  sequence.TiedTo(target).OnCompleted([this, id = target.Id(), completed = std::move(completed)] {
    // Erased before the callback, which may start a new animation on the same object; erasing
    // afterwards would remove the new entry.
    _running.erase(id);
    if (completed) completed();
  });
}

void StandardAnimationManager::SetShown(Engine::SceneObject& panel, bool isShown,
                                        std::function<void()> completed) {
  // Completing an earlier SetShown also runs its `finish`, so IsActive below tells the final
  // state. A panel that is shown again while it shrinks is first made inactive and then pops up.
  TryForceStop(panel);
  if (panel.IsActive() == isShown) {
    if (completed) completed();
    return;
  }
  panel.SetActive(true);
  // Holds a Ref, because the panel may be destroyed before the animation is over.
  const auto finish = [panel = Engine::Ref(panel), isShown, completed = std::move(completed)] {
    if (panel) panel->SetActive(isShown);
    if (completed) completed();
  };
  // With Complete, `finish` still runs when another animation takes over, so a panel being hidden
  // does not stay active.
  PlayStandardAnimationByType(isShown ? Type::DefaultScaleIn : Type::DefaultScaleOut, panel, finish,
                              WhenStopped::Complete);
}

void StandardAnimationManager::TryForceStop(const SceneObject& target) {
  const auto found = _running.find(target.Id());
  if (found == _running.end()) return;
  // Copied and erased before it is stopped, because completing the tween runs callbacks that may
  // change _running.
  const Running running = found->second;
  _running.erase(found);
  if (running.Then == WhenStopped::Complete) {
    running.Sequence.CompleteAndKill();
  } else {
    running.Sequence.Kill();
  }
}

bool StandardAnimationManager::IsHaveSequenceForTarget(const SceneObject& target) const {
  const auto found = _running.find(target.Id());
  // An entry can outlive its tween until the next play clears it out, so finding one is not
  // enough.
  return found != _running.end() && found->second.Sequence.IsAlive();
}

void StandardAnimationManager::Reset() {
  // Kills also those marked Complete, so their `completed` is not called.
  for (const auto& [id, running] : std::exchange(_running, {})) running.Sequence.Kill();
}

Tween StandardAnimationManager::GetResourcesFlyOutSequence(const ResourcesFlyOut& flyOut) const {
  const Tween all = Engine::Sequence();
  all.Append(flyOut.Started);
  // The icons leave in the order in which they came, once the last one is there.
  const double takeOff = flyOut.Delay * (flyOut.Count == 1 ? 3 : flyOut.Count);
  // With 4 icons and a delay of 0.1, takeOff is 0.4 from each icon's own start: the last one comes
  // at 0.3, and they leave at 0.4, 0.5, 0.6 and 0.7. A single icon waits three delays instead of
  // one.
  for (int i = 0; i < flyOut.Count; ++i) {
    SceneObject& icon = flyOut.MakeIcon();
    const glm::vec3 start = flyOut.StartPosition();
    icon.GetTransform().SetPosition(start);
    // All icons are made while the sequence is built, so each stays at zero size until its turn
    // comes.
    icon.GetTransform().SetLocalScale(0);
    // The icon is held by reference until it has shrunk away after landing; only then is it handed
    // to IconFinished.
    all.Insert(
        i * flyOut.Delay,
        Engine::Sequence()
            .Append(GetStandardAnimationByType(Type::DefaultScaleIn, icon))
            .Insert(takeOff, FlyTo(icon, start, flyOut.EndPosition, flyOut.FlightTime))
            .Insert(takeOff + flyOut.FlightTime, flyOut.Arrived)
            .Insert(takeOff + flyOut.FlightTime, GetStandardAnimationByType(Type::DefaultScaleOut, icon))
            .OnCompleted([&icon, finished = flyOut.IconFinished] { finished(icon); }));
  }
  // Comes after the last icon has shrunk away. With a Count of 0, only Started and Ended are
  // called.
  return all.Append(flyOut.Ended);
}

}  // namespace Varnholt::Client

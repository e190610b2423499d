/*
 * Moves one visible share between 0 and 1 and hands it to all models below the object. The slow
 * operations go through Start and end in Finish when the tween completes; the callbacks wait in
 * one list that Cancel empties.
 */
#include "Engine/Motion/DissolveEffect.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(DissolveEffect, _duration);

void DissolveEffect::Dissolve(Callback finished) {
  if (!IsHeadingFor(0)) Cancel();
  Start(0, std::move(finished));
}

void DissolveEffect::Materialize(Callback finished) {
  if (!IsHeadingFor(1)) {
    Cancel();
    Show(0);
  }
  Start(1, std::move(finished));
}

void DissolveEffect::DissolveNow(Callback finished) {
  // A dissolve under way is kept, so that Finish also runs the callbacks that already wait for it.
  if (!IsHeadingFor(0)) Cancel();
  _waiting.push_back(std::move(finished));
  Show(0);
  Finish();
}

void DissolveEffect::MaterializeNow() {
  Cancel();
  Show(1);
}

void DissolveEffect::Start(float share, Callback finished) {
  _waiting.push_back(std::move(finished));
  if (IsHeadingFor(share)) return;
  _goal = share;
  _running = Animate(
                 *this, [](DissolveEffect& effect) { return effect._share; },
                 [](DissolveEffect& effect, float now) { effect.Show(now); }, share,
                 _duration * std::abs(share - _share))
                 .Ease(Ease::Linear)
                 .TiedTo(Object())
                 .OnCompleted([this] { Finish(); });
}

void DissolveEffect::Cancel() {
  _running.Kill();
  _waiting.clear();
}

void DissolveEffect::Finish() {
  // First of all: a callback may start the next operation.
  const std::vector<Callback> waiting = std::exchange(_waiting, {});
  std::exchange(_running, {}).Kill();
  for (const Callback& finished : waiting) {
    if (finished) Guard("Dissolve", finished);
  }
}

void DissolveEffect::Show(float share) {
  _share = share;
  Object().VisitTree<Model>([share](Model& model) { model.SetVisibleShare(share); });
}

}  // namespace Engine

#pragma once

#include <functional>
#include <vector>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Lets all models of its object vanish and appear.
//
// 1. The same operation started again joins the running one, and every callback runs.
// 2. The opposite operation cancels the running one, and so does MaterializeNow: its callbacks never come.
// 3. It runs on while its object is inactive.
class DissolveEffect final : public Component {
 public:
  static const Record& Description();

  using Callback = std::function<void()>;

  // Models that are gone already count as dissolved with the next frame.
  void Dissolve(Callback finished = nullptr);
  // Makes the models invisible at once, and lets them appear from there.
  void Materialize(Callback finished = nullptr);
  // Calls back inside the call.
  void DissolveNow(Callback finished = nullptr);
  void MaterializeNow();

 private:
  bool IsHeadingFor(float share) const { return _running.IsAlive() && _goal == share; }
  void Start(float share, Callback finished);
  void Cancel();
  void Finish();
  void Show(float share);

  float _duration = 1;
  float _share = 1;
  float _goal = 1;
  Tween _running;
  std::vector<Callback> _waiting;
};

}  // namespace Engine

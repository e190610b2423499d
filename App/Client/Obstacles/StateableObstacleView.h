#pragma once

#include <vector>

#include "App/Client/MapObjects/MapObjectView.h"
#include "Engine/Motion/Routine.h"

namespace Varnholt::Client {

// An obstacle that looks different in each of its states.
class StateableObstacleView final : public MapObjectView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity obstacle);
  void OnDespawned() override;
  // The obstacle is gone for good: its view shrinks away, and goes back to the pool by itself.
  void Leave();

 private:
  void OnStateChanged();
  void ShowState();
  Engine::Routine ShowStateInEffect();

  // What is seen in each state, in the order of the states.
  std::vector<Engine::Ref<Engine::SceneObject>> _states;
  // Hides the change from one state to the next. Not all obstacles have it.
  Engine::Ref<Engine::SceneObject> _vfx;
  bool _barsTheWay = false;
};

struct C_StateableObstacleView {
  Engine::Ref<StateableObstacleView> View;
};

}  // namespace Varnholt::Client

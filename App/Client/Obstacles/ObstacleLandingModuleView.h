#pragma once

#include <functional>

#include "App/Client/Effects/EngineFlames.h"
#include "App/Client/Obstacles/ObstacleViews.h"

namespace Varnholt::Client {

// The capsule in which the hero travels. Scenes open its doors and let it land.
class ObstacleLandingModuleView final : public ObstacleWindowView {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

  void OpenDoor(std::function<void()> opened, bool isAnimated) { SlideDoors(0.84f, opened, isAnimated); }
  void CloseDoor(std::function<void()> closed, bool isAnimated) { SlideDoors(0, closed, isAnimated); }
  // The capsule's flames burn down over so many seconds. With zero seconds they are out at once.
  void StartLanding(double seconds);

 private:
  void OnCreated() override;
  void SlideDoors(float x, std::function<void()> finished, bool isAnimated);

  Engine::Ref<Engine::SceneObject> _leftDoor, _rightDoor;
  Engine::Ref<Engine::SceneObject> _vfxsParent;
  std::vector<Engine::Ref<Engine::SceneObject>> _vfxs;

  Engine::Tween _doors;
  EngineFlames _flames;
};

}  // namespace Varnholt::Client

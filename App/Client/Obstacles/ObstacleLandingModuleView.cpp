#include "App/Client/Obstacles/ObstacleLandingModuleView.h"

#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using Engine::Axis;

DESCRIBE_COMPONENT_WITH(ObstacleLandingModuleView, .Inherits<ObstacleWindowView>(), _leftDoor, _rightDoor,
                        _vfxsParent, _vfxs);

void ObstacleLandingModuleView::OnCreated() {
  _vfxsParent->SetActive(false);
}

void ObstacleLandingModuleView::OnDespawned() {
  // This also calls back the code that waits for the doors.
  _doors.CompleteAndKill();
  _flames.PutOut();
  ObstacleWindowView::OnDespawned();
}

void ObstacleLandingModuleView::SlideDoors(float x, std::function<void()> finished, bool isAnimated) {
  _doors.Kill();
  const double duration = isAnimated ? 1 : 0;
  _doors = Engine::Sequence()
               .Append(Engine::MoveLocalTo(*_leftDoor, Axis::X, x, duration))
               .Join(Engine::MoveLocalTo(*_rightDoor, Axis::X, -x, duration))
               .TiedTo(Object())
               .OnCompleted(std::move(finished));
  if (!isAnimated) _doors.Complete();
}

void ObstacleLandingModuleView::StartLanding(double seconds) {
  _flames.Burn(*_vfxsParent, _vfxs, seconds);
}

}  // namespace Varnholt::Client

#include "App/Client/Obstacles/StateableObstacleView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(StateableObstacleView, .Optional("_vfx").Count("_states", 1), _states, _vfx);

void StateableObstacleView::SetData(Engine::World& world, Engine::Entity obstacle) {
  Object().GetTransform().SetLocalScale(1);
  Bind(world, obstacle, world.At<C_StateableObstacleTypeConfig>(obstacle).TypeConfig->InteractionArea);
  ShowState();
  Subscriptions += ServicesOf(world).Need<ChangesManager>().SubscribeWithoutInvoke<C_Index>(
      obstacle, [this] { OnStateChanged(); });
}

void StateableObstacleView::OnDespawned() {
  if (_vfx) _vfx->SetActive(false);
  MapObjectView::OnDespawned();
}

void StateableObstacleView::OnStateChanged() {
  if (!_vfx) return ShowState();
  _vfx->SetActive(false);
  _vfx->SetActive(true);
  // Until the player sees the new state, the way stays as free as it was.
  GetWorld()->Enable<CS_Collider>(MapObject(), _barsTheWay);
  Engine::StartRoutine(Object(), ShowStateInEffect());
}

Engine::Routine StateableObstacleView::ShowStateInEffect() {
  constexpr double Thickest = 1;
  co_await Engine::Seconds(Thickest);
  ShowState();
}

void StateableObstacleView::ShowState() {
  const auto state = static_cast<size_t>(GetWorld()->At<C_Index>(MapObject()).Idx);
  for (size_t i = 0; i < _states.size(); ++i) _states[i]->SetActive(i == state);
  _barsTheWay = BarsTheWay(*GetWorld(), MapObject());
  GetWorld()->Enable<CS_Collider>(MapObject(), _barsTheWay);
}

void StateableObstacleView::Leave() {
  Subscriptions.Clear();
  Engine::StopRoutines(Object());
  Engine::Sequence()
      .Append(ManagerFactory::Get<StandardAnimationManager>().GetStandardAnimationByType(
          StandardAnimationType::DefaultScaleOut, Object()))
      .TiedTo(Object())
      .OnCompleted([this] { KW::PrefabPool::InstanceGlobal().Despawn(*this); });
}

}  // namespace Varnholt::Client

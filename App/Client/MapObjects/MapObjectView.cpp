#include "App/Client/MapObjects/MapObjectView.h"

#include "App/Client/Animations/GrowingAnimation.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/SceneObject.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

void MapObjectView::Bind(Engine::World& world, Engine::Entity object) {
  _world = world;
  _object = object;
  const C_Transform& place = world.At<C_Transform>(object);
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
  auto& changes = ServicesOf(world).Need<ChangesManager>();
  Subscriptions += changes.SubscribeWithoutInvoke<C_Transform>(object, [this] { FollowObject(); });
  Subscriptions += changes.Subscribe<C_Interaction>(object, [this] { OnInteractionChanged(); });
}

void MapObjectView::Bind(Engine::World& world, Engine::Entity object, const InteractionAreaConfig& area) {
  Bind(world, object);
  _area.Bind(world, object, Object(), area);
}

void MapObjectView::OnDespawned() {
  Subscriptions.Clear();
  _way.Kill();
  _area.Clear();
  _world = nullptr;
  _object = {};
  _isHeroHere = false;
  MonoPoolableObject::OnDespawned();
}

Engine::Tween MapObjectView::Appear() {
  const GrowingAnimationSettings& settings =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().ChestAnimationSettings;
  Object().GetTransform().SetLocalScale(settings.ScaleStartValue);
  return GrowTo(Object(), settings).TiedTo(Object());
}

void MapObjectView::OnInteractionChanged() {
  const bool isHere = _world->IsEnabled<C_Interaction>(_object) &&
                      _world->At<C_Interaction>(_object).State != ProcessState::JustFinished;
  if (std::exchange(_isHeroHere, isHere) == isHere) return;
  isHere ? OnHeroCame() : OnHeroLeft();
}

void MapObjectView::FollowObject() {
  constexpr double Duration = 0.8;
  const C_Transform& place = _world->At<C_Transform>(_object);
  _way.Kill();
  _way = Engine::Sequence()
             .Append(Engine::MoveTo(Object(), place.Position, Duration).Ease(Engine::Ease::InOutSine))
             .Join(Engine::TurnTo(Object(), place.Rotation, Duration).Ease(Engine::Ease::InOutSine))
             .TiedTo(Object());
}

}  // namespace Varnholt::Client

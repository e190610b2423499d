#include "App/Client/Quests/QuestPointerView.h"

#include "Configs/Maps/MapPointConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Settings/AnimationSettings.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(QuestPointerView, _mesh, _hexPointerView);

void QuestPointerView::OnDespawned() {
  _idleAnimation.Kill();
  _shrinking.Kill();
  _isOverFight = false;
  _mesh->GetTransform().SetLocalScale(1);
  MonoPoolableObject::OnDespawned();
}

void QuestPointerView::SetData(const MapPointConfig& point, const QuestPointerSettings& settings) {
  Object().GetTransform().SetPosition(point.Position());
  Object().GetTransform().SetRotation(point.Rotation());
  _hexPointerView->SetActive(point.QuestPointerType == QuestPointerType::HexArrow);

  const glm::vec3 place(point.Position().x, point.ArrowYPos, point.Position().z);
  _mesh->GetTransform().SetPosition(place);
  const auto swing = [&](float distance) {
    const float height = _mesh->GetTransform().LocalPosition().y + distance;
    return Engine::MoveLocalTo(*_mesh, Engine::Axis::Y, height, settings.AnimationTime)
        .Loops(2, Engine::LoopMode::BackAndForth);
  };
  _idleAnimation = Engine::Sequence()
                       .Append(swing(settings.Magnitude / 2))
                       .Append(swing(-settings.Magnitude / 2))
                       .Loops(-1)
                       .TiedTo(Object());
}

void QuestPointerView::MakeRoomForFight(bool isNear) {
  if (std::exchange(_isOverFight, isNear) == isNear) return;
  constexpr double Duration = 0.2;
  _shrinking.Kill();
  _shrinking = Engine::ScaleTo(*_mesh, glm::vec3(isNear ? 0 : 1), Duration).TiedTo(Object());
}

}  // namespace Varnholt::Client

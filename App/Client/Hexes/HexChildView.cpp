/*
 * Handles the ground under a hex, both the plain kind and the bridge that is assembled from
 * blocks. The bridge notes each block's resting place when it is created, and both MakeAvailable
 * and PlayBridge bring the blocks back to those places. Ground is pooled, so what the hex views do
 * to its root is undone on despawn.
 */
#include "App/Client/Hexes/HexChildView.h"

#include "Configs/Hexes/HexViewConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(HexChildView, .Optional("_model"), _viewRoot, _model);
DESCRIBE_COMPONENT_WITH(BridgeHexChildView, .Inherits<HexChildView>(), _parts, _lightMesh, _openMaterial,
                        _closedMaterial);

void HexChildView::OnDespawned() {
  // The hex views move, tilt and hide this root. The next hex to use the ground has to find it
  // centred, unturned and visible; {1, 0, 0, 0} is the quaternion for no rotation.
  Engine::Transform& ground = _viewRoot->GetTransform();
  ground.SetLocalPosition({0, 0, 0});
  ground.SetLocalRotation({1, 0, 0, 0});
  _viewRoot->SetActive(true);
  MonoPoolableObject::OnDespawned();
}

void HexChildView::SetMaterial(const Engine::AssetRef<Engine::Material>& material) {
  if (_model) _model->SetMaterials({material});
}

void BridgeHexChildView::OnCreated() {
  // This has to happen before any animation moves a block. Entry i belongs to block i, and the
  // loops below rely on that.
  for (const auto& part : _parts) _places.push_back(part->GetTransform().LocalPosition());
}

void BridgeHexChildView::TakeApart() {
  for (const auto& part : _parts) part->SetActive(false);
  Light(false);
}

void BridgeHexChildView::Light(bool isOpen) {
  _lightMesh->SetMaterials({isOpen ? _openMaterial : _closedMaterial});
}

void BridgeHexChildView::MakeAvailable() {
  // An interrupted PlayBridge can leave blocks at any height and scale, so place, scale and
  // visibility are all set again.
  for (size_t i = 0; i < _parts.size(); ++i) {
    _parts[i]->GetTransform().SetLocalPosition(_places[i]);
    _parts[i]->GetTransform().SetLocalScale(1);
    _parts[i]->SetActive(true);
  }
  Light(true);
}

Engine::Tween BridgeHexChildView::PlayBridge(const Common::HexViewConfig& config) {
  const Engine::Tween all = Engine::Sequence();
  for (size_t i = 0; i < _parts.size(); ++i) {
    Engine::SceneObject& part = *_parts[i];
    const glm::vec3 place = _places[i];
    const glm::vec3 deep(place.x, config.StartYPos, place.z), high(place.x, config.MaxYPos, place.z);
    // Blocks start one step apart: with a DelayStep of 0.1, block 0 starts at 0 and block 3 at
    // 0.3. Moving and scaling are timed separately, so a block may begin to shrink to its normal
    // size while it still rises.
    const double start = config.DelayStep * static_cast<double>(i);
    all.Insert(start, [&part] { part.SetActive(true); })
        .Insert(start, Engine::ScaleTo(part, config.MaxScale, config.UpScaleDuration)
                           .From(config.UpScaleStartScale)
                           .Ease(config.UpScaleEase))
        .Insert(start,
                Engine::MoveLocalTo(part, high, config.UpMoveDuration).From(deep).Ease(config.UpMoveEase))
        .Insert(start + config.UpScaleDuration,
                Engine::ScaleTo(part, 1, config.DownScaleDuration).Ease(config.DownScaleEase))
        .Insert(start + config.UpMoveDuration,
                Engine::MoveLocalTo(part, place, config.DownMoveDuration).Ease(config.DownMoveEase));
  }
  // Appended rather than inserted, so the light changes only after the last block has settled.
  return all.Append([this] { Light(true); });
}

}  // namespace Varnholt::Client

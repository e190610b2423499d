#include "App/Client/Deposits/ResourceDepositViewBase.h"

#include <algorithm>

#include "App/Client/Animations/GrowingAnimation.h"
#include "App/Client/Effects/EffectView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Render/Models/Model.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using Engine::SceneObject;
using Engine::Tween;

DESCRIBE(ResourceDepositViewBase, _chipType, _stages, _worldPopupPosition, _resourceAnimationPosition,
         _meshTransform, _miningImpactParent, _treeIdleShakeDegrees, _hitShakeDegrees);

void ResourceDepositViewBase::Inject(Common::DiContext& services) {
  _settings = &services.Need<SettingsManager>().GetGameSettings();
}

void ResourceDepositViewBase::OnCreated() {
  _startRotation = _meshTransform->GetTransform().LocalRotation();
  BuildStates();
  _animations.Init();
}

void ResourceDepositViewBase::SetAndBindData(const Common::C_Transform& place, bool needUseIdleAnimation) {
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
  BuildAnimations(needUseIdleAnimation);
  _animations.Init();
}

void ResourceDepositViewBase::OnDespawned() {
  for (Tween* const tween : {&_mining, &_growing, &_swaying}) std::exchange(*tween, {}).Kill();
  _meshTransform->GetTransform().SetLocalScale(1);
  _meshTransform->GetTransform().SetLocalRotation(_startRotation);
  SetGoldState(false);
  FadeTowards(1, 1);
  _currentStage = -1;
  _isHit = _isGrowing = false;
  MonoPoolableObject::OnDespawned();
}

void ResourceDepositViewBase::SetStage(int stage) {
  _currentStage = stage;
  ShowStage(stage);
}

void ResourceDepositViewBase::SetGoldState(bool isGold) {
  if (_isGold == isGold) return;
  _isGold = isGold;
  std::vector<Engine::AssetRef<Engine::Material>> materials;
  if (isGold) materials.push_back(_settings->BonusesSettings.GoldDepositMaterial);
  _meshTransform->VisitTree<Engine::Model>([&](Engine::Model& model) { model.SetMaterials(materials); });
}

void ResourceDepositViewBase::FadeTowards(float alpha, float step) {
  const float next = std::clamp(alpha, _alpha - step, _alpha + step);
  if (next == _alpha) return;
  _alpha = next;
  _meshTransform->VisitTree<Engine::Model>([next](Engine::Model& model) { model.SetAlpha(next); });
}

void ResourceDepositViewBase::Grow() {
  _isGrowing = true;
  _meshTransform->GetTransform().SetLocalScale(0);
}

void ResourceDepositViewBase::BuildStates() {
  _animations.AddState(
      "Idle", [this] { StartSwaying(); }, [this] { _swaying.Pause(); });
  _animations.AddState(
      "Mining", [this] { StartMining(); }, [this] { _mining.Complete(); });
  _animations.AddState(
      "Growing", [this] { StartGrowing(); }, [this] { _growing.Complete(Tween::Callbacks::Skip); });
  _animations.AddTransition("Idle", "Growing", [this] { return _isGrowing; });
  _animations.AddTransition("Idle", "Mining", [this] { return _isHit; });
  _animations.AddTransition("Mining", "Mining", [this] { return _isHit; });
  _animations.AddTransition("Mining", "Idle", [this] { return _mining.IsAtEnd(); });
  _animations.AddTransition("Growing", "Mining", [this] { return _isHit; });
  _animations.AddTransition("Growing", "Idle", [this] { return _growing.IsAtEnd(); });
  AddStates(_animations);
}

void ResourceDepositViewBase::BuildAnimations(bool needUseIdleAnimation) {
  _mining = MakeMining().Keep().TiedTo(*_meshTransform).Pause();
  _growing = GrowTo(*_meshTransform, AnimationSettings().ResourceDepositGrowingAnimationSettings)
                 .Keep()
                 .TiedTo(*_meshTransform)
                 .Pause();
  if (needUseIdleAnimation) _swaying = MakeSwaying().Keep().TiedTo(*_meshTransform).Pause();
}

Tween ResourceDepositViewBase::MakeMining() {
  const Common::ResourceDepositMiningAnimationSettings& settings =
      AnimationSettings().ResourceDepositMiningAnimationSettings;
  const Engine::Prefab* const impact = _settings->MapSettings.GetResourceMiningImpactPrefab(_chipType);
  SceneObject& mesh = *_meshTransform;
  const auto shake = [&](float degrees) {
    return Engine::TurnBy(mesh, {0, 0, degrees}, settings.RotateDuration)
        .Loops(2, Engine::LoopMode::BackAndForth);
  };
  const Tween squash =
      Engine::Sequence()
          .Append(Engine::ScaleTo(mesh, settings.MaxScale, settings.ScaleUpDuration))
          .Append(Engine::ScaleTo(mesh, 1, settings.ScaleBackDuration).Ease(Engine::Ease::OutBack));
  return Engine::Sequence()
      .Insert(0,
              [this, impact] {
                if (impact) EffectView::Play(*impact, *_miningImpactParent);
              })
      .Insert(0, squash)
      .Insert(0, Engine::Sequence()
                     .Append(shake(-_hitShakeDegrees))
                     .Append(shake(_hitShakeDegrees))
                     .Loops(settings.RotateLoopsCount))
      .Append(Engine::TurnLocalTo(mesh, _startRotation, settings.DurationToSetupSavedRotation));
}

Tween ResourceDepositViewBase::MakeSwaying() {
  const Common::ResourceDepositIdleAnimationSettings& settings =
      AnimationSettings().ResourceDepositIdleAnimationSettings;
  const auto sway = [&](float degrees) {
    return Engine::TurnBy(*_meshTransform, {0, 0, degrees}, settings.IdleDuration)
        .Loops(settings.IdleLoopCount, Engine::LoopMode::BackAndForth);
  };
  return Engine::Sequence()
      .Append(sway(_treeIdleShakeDegrees))
      .Append(sway(-_treeIdleShakeDegrees))
      .Loops(-1);
}

void ResourceDepositViewBase::StartSwaying() {
  const bool isStump = _currentStage == 0;
  if (!isStump) _swaying.Restart();
}

void ResourceDepositViewBase::StartMining() {
  _isHit = false;
  _meshTransform->GetTransform().SetLocalRotation(_startRotation);
  _mining.Restart();
}

void ResourceDepositViewBase::StartGrowing() {
  _isGrowing = false;
  _meshTransform->GetTransform().SetLocalScale(
      AnimationSettings().ResourceDepositGrowingAnimationSettings.ScaleStartValue);
  _growing.Restart();
  OnGrowing();
}

}  // namespace Varnholt::Client

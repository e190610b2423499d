#include "App/Client/Deposits/ResourceDepositViews.h"

#include "Engine/App/Application.h"
#include "Engine/Motion/DissolveEffect.h"
#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE(ResourceDepositVFXByStage, VFX, StageToWorkUntil);
DESCRIBE_COMPONENT_WITH(ResourceDepositView, .Inherits<ResourceDepositViewBase>().Optional("_vfx"),
                        _hasSingleSteps, _vfx, _vfxByStages);
DESCRIBE_COMPONENT_WITH(CrystalResourceDepositView, .Inherits<ResourceDepositViewBase>(), _dissolver,
                        _chestLidTransform, _startLidRotation, _openedLidRotation);

void ResourceDepositView::OnCreated() {
  ResourceDepositViewBase::OnCreated();
  for (const Engine::Ref<Engine::SceneObject>& stage : Stages()) {
    const Engine::Transform& transform = stage->GetTransform();
    _pieces.push_back({stage, transform.LocalPosition(), transform.LocalRotation()});
  }
}

void ResourceDepositView::OnDespawned() {
  for (Piece& piece : _pieces) PutBack(piece, true);
  _wasSeen = false;
  ResourceDepositViewBase::OnDespawned();
}

void ResourceDepositView::ShowStage(int stage) {
  for (int i = 0; i <= LastStageIndex(); ++i) {
    const bool isSeen = _hasSingleSteps ? i == stage : i <= stage;
    if (isSeen || _hasSingleSteps || !_wasSeen) {
      PutBack(_pieces[i], isSeen);
    } else if (_pieces[i].Object->IsActive() && !_pieces[i].Fall.IsAlive()) {
      ThrowOff(_pieces[i]);
    }
  }
  _wasSeen = true;
  for (const ResourceDepositVFXByStage& effect : _vfxByStages) {
    if (effect.StageToWorkUntil >= stage) {
      effect.VFX->Stop();
    } else if (!effect.VFX->IsPlaying()) {
      effect.VFX->Play();
    }
  }
}

void ResourceDepositView::PutBack(Piece& piece, bool isSeen) {
  piece.Fall.Kill();
  Engine::Transform& transform = piece.Object->GetTransform();
  transform.SetLocalPosition(piece.Position);
  transform.SetLocalRotation(piece.Rotation);
  transform.SetLocalScale(1);
  piece.Object->SetActive(isSeen);
}

// The piece flies off to a side, turning and shrinking.
void ResourceDepositView::ThrowOff(Piece& piece) {
  constexpr double Duration = 0.3;
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  const float side = chance.Percent(50) ? 1.0f : -1.0f;
  const glm::vec3 away = piece.Position + glm::vec3(side * 1.3f, 0.7f, chance.Range(-0.6f, 0.6f));
  Engine::SceneObject& object = *piece.Object;
  piece.Fall = Engine::Sequence()
                   .Append(Engine::MoveLocalTo(object, away, Duration))
                   .Join(Engine::TurnBy(object, {0, 0, -side * 100}, Duration))
                   .Join(Engine::ScaleTo(object, 0, Duration).Ease(Engine::Ease::InQuad))
                   .TiedTo(object)
                   .OnCompleted([&piece] { PutBack(piece, false); });
}

void ResourceDepositView::OnGrowing() {
  if (_vfx) _vfx->Play();
}

void CrystalResourceDepositView::AddStates(Engine::ConditionMachine& animations) {
  animations.AddState("Disappearing", [this] { Disappear(); });
  for (const char* const state : {"Idle", "Mining", "Growing"})
    animations.AddTransition(state, "Disappearing", [this] { return CurrentStage() == 0; });
  animations.AddTransition("Disappearing", "Growing", [this] { return IsAboutToGrow(); });
}

// A box that was emptied before the player came is gone.
void CrystalResourceDepositView::ShowStage(int stage) {
  if (!std::exchange(_wasSeen, true) && stage == 0) _dissolver->DissolveNow();
}

void CrystalResourceDepositView::OnDespawned() {
  _wasSeen = false;
  Close();
  ResourceDepositViewBase::OnDespawned();
}

void CrystalResourceDepositView::Close() {
  _disappearing.Kill();
  _dissolver->MaterializeNow();
  _chestLidTransform->GetTransform().SetLocalAngles(_startLidRotation);
}

void CrystalResourceDepositView::Disappear() {
  const Common::ResourceDepositDisappearingAnimationSettings& settings =
      AnimationSettings().ResourceDepositDisappearingAnimationSettings;
  _disappearing =
      Engine::Sequence()
          .Append(Engine::TurnLocalTo(*_chestLidTransform, Engine::AnglesToRotation(_openedLidRotation),
                                      settings.OpenLidAnimationDuration)
                      .Ease(settings.OpenLidAnimationEase))
          .Wait(settings.DelayBeforeDissolveInSeconds)
          .Append([this] { _dissolver->Dissolve(); })
          .TiedTo(Object());
}

}  // namespace Varnholt::Client

#include "App/Client/Deposits/ResourceDepositViews.h"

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

void ResourceDepositView::ShowStage(int stage) {
  for (int i = 0; i <= LastStageIndex(); ++i)
    Stages()[i]->SetActive(_hasSingleSteps ? i == stage : i <= stage);
  for (const ResourceDepositVFXByStage& effect : _vfxByStages) {
    if (effect.StageToWorkUntil >= stage) {
      effect.VFX->Stop();
    } else if (!effect.VFX->IsPlaying()) {
      effect.VFX->Play();
    }
  }
}

void ResourceDepositView::OnGrowing() {
  if (_vfx) _vfx->Play();
}

void CrystalResourceDepositView::AddStates(Engine::ConditionMachine& animations) {
  animations.AddState("Disappearing", [this] { Disappear(); });
  for (const char* const state : {"Idle", "Mining", "Growing"})
    animations.AddTransition(state, "Disappearing", [this] { return CurrentStage() == 0; });
}

void CrystalResourceDepositView::OnDespawned() {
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

#include "App/Client/Lockables/LockableObjectView.h"

#include "App/Client/Animations/GrowingAnimation.h"
#include "App/Client/Effects/EffectView.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(LockableObjectView,
                        .Optional("_animator")
                            .Optional("_unlockEffect")
                            .Optional("_lockedMaterial")
                            .Optional("_unlockedMaterial")
                            .Callable<&LockableObjectView::PlayEffect>("PlayEffect")
                            .Callable<&LockableObjectView::SwitchParts>("SwitchParts")
                            .Callable<&LockableObjectView::FinishUnlocking>("FinishUnlocking"),
                        _lockedParts, _unlockedParts, _dynamicParts, _lockedMaterial, _unlockedMaterial,
                        _animator, _unlockEffect, _unlockSound);

namespace {

[[maybe_unused]] const bool lockableObjectViewHasNames =
    Engine::RegisterAnimatorNames<LockableObjectView>({"_animator", {}, {"Locked", "Unlocking", "Unlocked"}});

void SetAllActive(const std::vector<Engine::Ref<Engine::SceneObject>>& parts, bool isActive) {
  for (const auto& part : parts) part->SetActive(isActive);
}

}  // namespace

void LockableObjectView::Inject(DiContext& services) {
  _growing = &services.Need<SettingsManager>()
                  .GetGameSettings()
                  .ResourceAnimationSettings.ResourceDepositAnimationSettings
                  .ResourceDepositGrowingAnimationSettings;
}

void LockableObjectView::SetData(Engine::World& world, Engine::Entity object) {
  const C_Transform& place = world.At<C_Transform>(object);
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
  const C_LockableObjectTypeConfig* const type = world.Get<C_LockableObjectTypeConfig>(object);
  _growsWhenUnlocked = type && type->TypeConfig->IsUnlockWithAnimation;
  ShowLockState(false);
  if (world.Has<C_InteractiveAreaShown>(object)) BindInteractionArea(world, object);
}

void LockableObjectView::BindInteractionArea(Engine::World& world, Engine::Entity object) {
  const ScenarioRef& scenario = world.At<C_LockableObjectConfig>(object).Config->InteractionAreaScenario;
  if (!scenario) return;
  _area.Bind(world, object, Object(),
             world.At<C_LockableObjectTypeConfig>(object).TypeConfig->InteractionArea);
  const DiContext& services = ServicesOf(world);
  _interaction =
      services.Need<ChangesManager>().Subscribe<C_Interaction>(object, [&world, &scenario, object] {
        if (world.IsEnabled<C_Interaction>(object) &&
            world.At<C_Interaction>(object).State == ProcessState::JustStarted)
          ServicesOf(world).Need<ScenarioManager>().RequestRunScenario(scenario.Share());
      });
}

void LockableObjectView::GrowIn() {
  Object().GetTransform().SetLocalScale(_growing->ScaleStartValue);
  GrowTo(Object(), *_growing).TiedTo(Object());
}

void LockableObjectView::Unlock(bool isAnimated, std::function<void()> unlocked) {
  _unlocked = std::move(unlocked);
  if (_animator) _animator->Play(isAnimated ? "Unlocking" : "Unlocked");
  if (!isAnimated) return FinishUnlocking();
  if (_animator) return;
  PlayEffect();
  _growsWhenUnlocked ? GrowUnlockedParts() : FinishUnlocking();
}

void LockableObjectView::PlayEffect() {
  if (_unlockEffect) EffectView::Play(*_unlockEffect, Object());
  ManagerFactory::Get<SoundManager>().PlaySound(_unlockSound, "", &Object());
}

// The parts grow one after the other, in the place of what was there before.
void LockableObjectView::GrowUnlockedParts() {
  SwitchParts();
  const Engine::Tween growing = Engine::Sequence();
  for (const auto& part : _unlockedParts) {
    part->GetTransform().SetLocalScale(_growing->ScaleStartValue);
    growing.Append(GrowTo(*part, *_growing));
  }
  growing.TiedTo(Object()).OnCompleted([this] { FinishUnlocking(); });
}

void LockableObjectView::FinishUnlocking() {
  SwitchParts();
  if (const auto unlocked = std::exchange(_unlocked, nullptr)) unlocked();
}

void LockableObjectView::ShowLockState(bool isUnlocked) {
  SetAllActive(_lockedParts, !isUnlocked);
  SetAllActive(_unlockedParts, isUnlocked);
  for (const auto& part : _dynamicParts)
    part->SetMaterials({isUnlocked ? _unlockedMaterial : _lockedMaterial});
}

}  // namespace Varnholt::Client

#pragma once

#include <functional>
#include <vector>

#include "App/Client/InteractionAreas/InteractionAreaView.h"
#include "Configs/Sounds/SoundType.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/Entity.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Animator;
class Prefab;
}  // namespace Engine
namespace Varnholt::Common {
struct GrowingAnimationSettings;
}

namespace Varnholt::Client {

// A door, a machine or the like, which the player opens once and for all. Which of its parts are there before
// and after that is told by the prefab.
//
// Before it is open, it may have an area in which a scene begins.
//
// What moves while it opens is told by its clips, in the states "Locked", "Unlocking" and "Unlocked". In the
// second one they call PlayEffect, SwitchParts and FinishUnlocking. Without clips the new parts grow out of
// the ground, or are simply there.
class LockableObjectView : public Engine::Component, public Common::IInjectable {
 public:
  static const Engine::Record& Description();

  virtual void SetData(Engine::World& world, Engine::Entity object);
  void GrowIn();
  // Opens the object, and calls back once the player has seen it.
  void Unlock(bool isAnimated, std::function<void()> unlocked = {});

 protected:
  void Inject(Common::DiContext& services) override;
  virtual void ShowLockState(bool isUnlocked);

 private:
  void PlayEffect();
  void SwitchParts() { ShowLockState(true); }
  void FinishUnlocking();
  void GrowUnlockedParts();
  void BindInteractionArea(Engine::World& world, Engine::Entity object);

  std::vector<Engine::Ref<Engine::SceneObject>> _lockedParts;
  std::vector<Engine::Ref<Engine::SceneObject>> _unlockedParts;
  // Lamps and the like: they only change their material.
  std::vector<Engine::Ref<Engine::Model>> _dynamicParts;
  Engine::AssetRef<Engine::Material> _lockedMaterial;
  Engine::AssetRef<Engine::Material> _unlockedMaterial;
  Engine::Ref<Engine::Animator> _animator;
  Engine::AssetRef<Engine::Prefab> _unlockEffect;
  Common::SoundType _unlockSound = Common::SoundType::DoorUse;

  const Common::GrowingAnimationSettings* _growing = nullptr;
  InteractionAreaMark _area;
  Engine::Subscription _interaction;
  bool _growsWhenUnlocked = false;
  std::function<void()> _unlocked;
};

}  // namespace Varnholt::Client

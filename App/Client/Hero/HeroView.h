#pragma once

#include "App/Client/Hero/HeroSkinView.h"
#include "App/Common/Bonuses/IHeroBuffIcon.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Image;
class Prefab;
}  // namespace Engine

namespace Varnholt::Common {
struct C_Transform;
}

namespace Varnholt::Client {

class HealthBar;
class ResourceManager;

// The hero as he is seen. He wears the skin that was chosen last, holds his tools, and tells the rules when a
// blow lands and when he has come or gone.
class HeroView final : public KW::MonoPoolableObject,
                       public Common::IInjectable,
                       public Common::IHeroBuffIcon {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity hero);
  void OnDespawned() override;
  // To be called once a frame.
  void OnUpdate();

  // False until the skin's prefab is loaded.
  bool HasSkin() const { return bool(_skin); }
  Engine::SceneObject& ToolParent() const { return _skin->ToolParent(); }
  // Where gathered resources fly to.
  Engine::SceneObject& ResourceAnimationTarget() const { return *_resourceAnimationTarget; }
  // Scenes hide the hero without taking him off the map.
  void ShowOrHide(bool isVisible);
  // Shows the gear that strengthens the hero for a while.
  void ShowBuffIcon(Common::GearType gear) override;
  void HideBuffIcon() override;

 private:
  void Inject(Common::DiContext& services) override { _services = &services; }

  void FollowHero(const Common::C_Transform& hero);
  void OnSkinChange();
  void ChangeSkinView(const std::string& key);
  void ListenTo(HeroSkinView& skin);
  void OnMaxHealthChange();
  void OnHealthChange();
  void ShowBlow();
  void OnRespawnStateChange();
  void Fall();
  void Vanish();
  void OnShowWhenSpawned();
  void OnHideWhenDespawned();
  void ShowHealth();
  void ShowDoubleGather();
  void PlayStep();
  void PlaySwing();
  void PlayEffect(const Engine::AssetRef<Engine::Prefab>& effect, Engine::SceneObject& parent);

  Engine::Ref<Engine::SceneObject> _resourceAnimationTarget;
  Engine::Ref<Engine::SceneObject> _healEffectParent, _hitEffectParent, _levelUpEffectParent;
  Engine::Ref<HealthBar> _healthBar;
  Engine::Ref<Engine::SceneObject> _doubleGatherEffect;
  Engine::Ref<Engine::SceneObject> _buff;
  Engine::Ref<Engine::Image> _buffIcon;
  Engine::AssetRef<Engine::Prefab> _healEffect, _takenHitEffect, _levelUpEffect, _stepEffect;

  Common::DiContext* _services = nullptr;
  Engine::Ref<Engine::World> _world;
  Engine::Entity _hero;
  Engine::Ref<HeroSkinView> _skin;
  std::string _skinKey;
  bool _isShown = true;
  float _shownHealth = 0;
  // The hero has fallen, and is still to be seen.
  Engine::Tween _lying;
  Engine::Subscriptions _subscriptions, _skinEvents;
};

}  // namespace Varnholt::Client

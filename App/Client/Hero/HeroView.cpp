#include "App/Client/Hero/HeroView.h"

#include <cmath>

#include "App/Adapter/IClientAdapter.h"
#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Camera/CameraSystems.h"
#include "App/Client/Effects/EffectView.h"
#include "App/Client/Effects/HitReaction.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/FaceCamera.h"
#include "App/Client/Widgets/HealthBar.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "KW/Common/RandomUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(HeroView, _resourceAnimationTarget, _healEffectParent, _hitEffectParent,
                   _levelUpEffectParent, _healthBar, _doubleGatherEffect, _buff, _buffIcon, _healEffect,
                   _takenHitEffect, _levelUpEffect, _stepEffect);

void HeroView::SetData(Engine::World& world, Engine::Entity hero) {
  _world = world;
  _hero = hero;
  _shownHealth = world.At<C_HealthPoints>(hero).HealthPoints;
  _services->Add<IHeroBuffIcon>(*this);
  const Engine::Entity skins = world.SingleEntity<C_Skins>();
  auto& changes = _services->Need<ChangesManager>();
  _subscriptions += changes.Subscribe<C_Skins>(skins, [this] { OnSkinChange(); });
  _subscriptions += changes.Subscribe<C_MaxHP>(hero, [this] { OnMaxHealthChange(); });
  _subscriptions += changes.SubscribeWithoutInvoke<C_HealthPoints>(hero, [this] { OnHealthChange(); });
  _subscriptions += changes.SubscribeWithoutInvoke<C_Respawn>(hero, [this] { OnRespawnStateChange(); });
  _subscriptions += world.At<C_Inventory>(hero).Inventory->OnItemChange.Subscribe([this](ItemType type, int) {
    if (type == ItemType::HeroLevel) PlayEffect(_levelUpEffect, *_levelUpEffectParent);
  });
}

void HeroView::OnDespawned() {
  _subscriptions.Clear();
  _skinEvents.Clear();
  if (_skin) _services->Need<ResourceManager>().Despawn(_skin);
  _skin = {};
  _skinKey.clear();
  _isShown = true;
  _world = {};
  HideBuffIcon();
  MonoPoolableObject::OnDespawned();
}

void HeroView::OnSkinChange() {
  const GameConfig& config = _services->Need<ConfigManager>().GetGameConfig();
  const SkinConfig* const skin = config.SkinsConfig.GetSkinConfig(_world->Single<C_Skins>().SelectedId);
  if (!skin || GetSkinAssetKey(*skin) == _skinKey) return;
  _skinKey = GetSkinAssetKey(*skin);
  // The player may select another skin before this one is loaded. Only the last one counts.
  _services->Need<ResourceManager>().RequestResource(_skinKey,
                                                     [this, binding = Binding()](const std::string& key) {
                                                       if (binding && key == _skinKey) ChangeSkinView(key);
                                                     });
}

void HeroView::ChangeSkinView(const std::string& key) {
  auto& resources = _services->Need<ResourceManager>();
  HeroSkinView* const next = resources.Spawn<HeroSkinView>(key, Object());
  if (!next) return;
  next->Object().SetActive(_isShown);
  const Engine::Ref<HeroSkinView> old = std::exchange(_skin, next);
  if (old) {
    Engine::SceneObject& tools = old->ToolParent();
    while (tools.ChildCount() > 0) tools.Child(0).SetParent(next->ToolParent(), Engine::Placement::KeepLocal);
    resources.Despawn(old);
  }
  _skinEvents.Clear();
  ListenTo(*next);
  if (!_world->IsEnabled<C_Respawn>(_hero)) return;
  const RespawnState state = _world->At<C_Respawn>(_hero).CurrentState;
  if (state == RespawnState::SpawnJustStarted || state == RespawnState::Spawning) {
    // A skin changed during the spawn effect skips the rest of it.
    OnShowWhenSpawned();
  } else if (old && (state == RespawnState::DespawnJustStarted || state == RespawnState::Despawning)) {
    Vanish();
  }
}

void HeroView::ListenTo(HeroSkinView& skin) {
  _skinEvents += skin.SwingStarted.Subscribe([this] { _skin->Animator().SetBool("IsAfterHit", false); });
  _skinEvents += skin.Hit.Subscribe([this] {
    _world->Enable<C_HitTag>(_hero);
    _skin->Animator().SetBool("IsAfterHit", true);
  });
  _skinEvents += skin.Step.Subscribe([this] { PlayStep(); });
  _skinEvents += skin.Swung.Subscribe([this] { PlaySwing(); });
}

void HeroView::FollowHero(const C_Transform& hero) {
  // The rules turn the hero at once, but the player sees him turn. After a tenth of a second he has.
  constexpr float TurnSpeed = 25;
  const auto seconds = static_cast<float>(Engine::Application::Current().GetClock().FrameTime());
  Engine::Transform& transform = Object().GetTransform();
  const auto* const reaction = _skin->Object().Find<HitReaction>();
  transform.SetPosition(hero.Position + (reaction ? reaction->Shift() : glm::vec3(0)));
  transform.SetRotation(glm::slerp(transform.Rotation(), hero.Rotation, 1 - std::exp(-TurnSpeed * seconds)));
}

void HeroView::OnUpdate() {
  if (!_skin) return;
  Engine::World& world = *_world;
  FollowHero(world.At<C_Transform>(_hero));
  const C_Respawn& respawn = world.At<C_Respawn>(_hero);
  const bool isLeaving =
      world.IsEnabled<C_Respawn>(_hero) && (respawn.CurrentState == RespawnState::DespawnJustStarted ||
                                            respawn.CurrentState == RespawnState::Despawning);
  const C_HeroActiveTool& tool = world.At<C_HeroActiveTool>(_hero);
  Engine::Animator& animator = _skin->Animator();
  animator.SetBool("IsRun", world.IsEnabled<C_IsMovingTag>(_hero));
  animator.SetBool("HasAttackableEntitiesInFOV", !world.At<CS_HeroAttackableEntities>(_hero).empty());
  animator.SetBool("HasAttackableEntitiesInFOVForCurrentTool",
                   world.At<C_AttackableEntitiesCountInFOVOfActiveTool>(_hero).Count > 0);
  animator.SetBool("IsDead", isLeaving && world.At<C_HealthPoints>(_hero).HealthPoints <= 0);
  animator.SetFloat("MoveSpeedMultiplier", world.At<C_MoveAnimationSpeed>(_hero).Value);
  animator.SetFloat("AttackSpeedMultiplier", world.At<C_InteractionSpeed>(tool.E_activeTool).Value);
  const bool isSwinging = animator.IsInState("MeleeAttackStart") || animator.IsInState("MeleeAttackEnd");
  for (auto [held, holder] : world.Query<C_ToolView>().With<C_ActiveToolTag>())
    holder.View->SetTrailVisibility(isSwinging);
  ShowHealth();
  ShowDoubleGather();
  FaceCamera(*_buff);
}

void HeroView::ShowHealth() {
  const float health = _world->At<C_HealthPoints>(_hero).HealthPoints;
  const bool isWounded = health < static_cast<float>(_world->At<C_MaxHP>(_hero).Value);
  _healthBar->SetBarVisibility(isWounded && _world->IsEnabled<C_IsAlive>(_hero));
  _healthBar->SetValue(health);
  _healthBar->OnUpdate();
}

void HeroView::ShowDoubleGather() {
  // The effect is hidden while the hero is out of sight.
  _doubleGatherEffect->SetActive(_world->Single<C_DoubleGatherFeature>().IsActive &&
                                 ToolParent().IsActiveInTree());
}

void HeroView::OnMaxHealthChange() {
  _healthBar->SetData(static_cast<float>(_world->At<C_MaxHP>(_hero).Value), _shownHealth);
}

void HeroView::OnHealthChange() {
  const float health = _world->At<C_HealthPoints>(_hero).HealthPoints;
  if (health > _shownHealth) {
    PlayEffect(_healEffect, *_healEffectParent);
  } else if (health < _shownHealth &&
             _world->At<C_LastDamageSourceType>(_hero).LastDamageSourceType == DamageSourceType::Monster) {
    ShowBlow();
  }
  _shownHealth = health;
}

void HeroView::ShowBlow() {
  constexpr float Push = 0.35f, CameraKick = 0.28f;
  PlayEffect(_takenHitEffect, *_hitEffectParent);
  const glm::vec3 back = -_world->At<C_Transform>(_hero).Forward();
  KickCamera(*_world, back * CameraKick);
  if (auto* const reaction = _skin ? _skin->Object().Find<HitReaction>() : nullptr)
    reaction->Play(back * Push);
}

void HeroView::OnRespawnStateChange() {
  if (!_world->IsEnabled<C_Respawn>(_hero) || !_skin) return;
  switch (_world->At<C_Respawn>(_hero).CurrentState) {
    case RespawnState::SpawnJustStarted:
      _skin->Dissolve().Materialize([this, binding = Binding()] {
        if (binding) OnShowWhenSpawned();
      });
      break;
    case RespawnState::DespawnJustStarted:
      _services->Need<UIManager>().LockTouches(true);
      _world->At<C_HealthPoints>(_hero).HealthPoints > 0 ? Vanish() : Fall();
      break;
    default: break;
  }
}

void HeroView::Fall() {
  // The clip's length, and then time for the player to see who struck the hero down.
  constexpr double FallTime = 0.7, LyingTime = 1;
  // The hero may have been struck down while he still appeared.
  _skin->Dissolve().MaterializeNow();
  _lying = Engine::Sequence().Wait(FallTime + LyingTime).OnCompleted([this, binding = Binding()] {
    if (binding) Vanish();
  });
}

void HeroView::Vanish() {
  _skin->Dissolve().Dissolve([this, binding = Binding()] {
    if (binding) OnHideWhenDespawned();
  });
}

void HeroView::OnShowWhenSpawned() {
  // The hero has been told to leave again while he appeared.
  if (_world->At<C_Respawn>(_hero).RequestedState == RespawnState::DespawnJustStarted) return;
  _world->At<C_Respawn>(_hero).RequestedState = RespawnState::SpawnJustFinished;
  _services->Need<UIManager>().LockTouches(false);
  ToolParent().SetActive(true);
}

void HeroView::OnHideWhenDespawned() {
  // A new outfit lets a fallen hero vanish at once.
  _lying.Kill();
  _world->At<C_Respawn>(_hero).RequestedState = RespawnState::DespawnJustFinished;
  ToolParent().SetActive(false);
  _world->Enable<C_CanRespawn>(_hero);
  _services->Need<IClientAdapter>().ClientSendMessage(
      UnitSetCanRespawnNetworkMessage{.EntityId = 1, .CanRespawn = true});
}

void HeroView::ShowOrHide(bool isVisible) {
  _isShown = isVisible;
  if (!_skin) return;
  _skin->Object().SetActive(isVisible);
  const RespawnState state = _world->At<C_Respawn>(_hero).CurrentState;
  if (isVisible) {
    _skin->Dissolve().MaterializeNow();
    if (state == RespawnState::Spawning) OnShowWhenSpawned();
  } else if (state == RespawnState::Despawning) {
    OnHideWhenDespawned();
  }
}

void HeroView::ShowBuffIcon(GearType gear) {
  _buffIcon->SetSprite(_services->Need<SettingsManager>().GetIconByItemType(static_cast<ItemType>(gear)));
  _buff->SetActive(true);
}

void HeroView::HideBuffIcon() {
  _buff->SetActive(false);
}

void HeroView::PlayStep() {
  const Engine::Transform& place = Object().GetTransform();
  if (_stepEffect) EffectView::PlayAt(*_stepEffect, place.Position(), place.Rotation());
  const std::vector<SoundType>& steps =
      _services->Need<SettingsManager>().GetGameSettings().PlayerSettings.StepSounds;
  if (steps.empty()) return;
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  _services->Need<SoundManager>().PlaySound(KW::GetRandomElement(chance, steps));
}

void HeroView::PlaySwing() {
  const Engine::Entity tool = _world->At<C_HeroActiveTool>(_hero).E_activeTool;
  const bool isSword = _world->At<C_ToolType>(tool).ToolType == ToolType::Sword;
  _services->Need<SoundManager>().PlaySound(isSword ? SoundType::UseAttackTool : SoundType::UseResourceTool,
                                            "", &Object());
}

void HeroView::PlayEffect(const Engine::AssetRef<Engine::Prefab>& effect, Engine::SceneObject& parent) {
  if (effect) EffectView::Play(*effect, parent);
}

}  // namespace Varnholt::Client

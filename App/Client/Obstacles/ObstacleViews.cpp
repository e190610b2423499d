#include "App/Client/Obstacles/ObstacleViews.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroSkinView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Skins/SkinsWindow.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Render/Models/FaceTilt.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Image.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ObstacleWindowView, .Optional("_window"), _window);
DESCRIBE_COMPONENT(ObstacleSignView, _signDirection, _signResourceImage);
DESCRIBE_COMPONENT(ObstacleSkinPlatformView, _skinParent, _animationTime);
DESCRIBE_COMPONENT(InteractableObstacleWithDamage);
DESCRIBE_COMPONENT_WITH(InteractableObstacleWithVFXAndStates, .Optional("_interactSound"), _vfx,
                        _activeStateObjects, _interactedStateObjects, _interactSound);

void ObstacleWindowView::OnUsed() {
  if (_window) ManagerFactory::Get<UIManager>().Windows.Open(*_window);
}

void ObstacleSignView::OnDataSet(const ObstacleConfig& config) {
  const auto* const sign = dynamic_cast<const SignObstacleAdditionalConfig*>(config.AdditionalConfig.get());
  if (!sign)
    return EngineLoggerUtils::Error("ObstacleSignView", "{} does not tell where it points to",
                                    config.FullIdTag.ToString());
  const float roll = sign->SingDirection == SingDirection::Left ? 180.0f : 0.0f;
  _signDirection->GetTransform().SetLocalAngles({roll, 0, 0});
  _signResourceImage->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(sign->ResourceType));
}

void ObstacleSkinPlatformView::OnDataSet(const ObstacleConfig& config) {
  const auto* const shown = dynamic_cast<const SkinPlatformAdditionalConfig*>(config.AdditionalConfig.get());
  _skin = shown
              ? ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig.GetSkinConfig(shown->SkinId)
              : nullptr;
  if (!_skin)
    return EngineLoggerUtils::Error("ObstacleSkinPlatformView", "{} does not tell which skin it shows",
                                    config.FullIdTag.ToString());
  _turning = Engine::TurnBy(*_skinParent, {0, 360, 0}, _animationTime)
                 .Ease(Engine::Ease::Linear)
                 .Loops(-1, Engine::LoopMode::AddUp)
                 .TiedTo(Object());
  ManagerFactory::Get<ResourceManager>().RequestResource(GetSkinAssetKey(*_skin),
                                                         [this, binding = Binding()](const std::string& key) {
                                                           if (binding) PutOn(key);
                                                         });
}

namespace {

// Nobody wears what stands on a platform: it does not breathe, and the head, which otherwise follows the
// camera, keeps a tilt at which the face is seen from above.
void LetMove(HeroSkinView& outfit, bool canMove) {
  constexpr float Tilt = -20;
  outfit.Animator().SwitchOn(canMove);
  outfit.Object().VisitTree<Engine::FaceTilt>([canMove](Engine::FaceTilt& face) {
    face.SwitchOn(canMove);
    face.Object().GetTransform().SetLocalAngles({Tilt, 0, 0});
  });
}

}  // namespace

void ObstacleSkinPlatformView::PutOn(const std::string& key) {
  _model = ManagerFactory::Get<ResourceManager>().Spawn<HeroSkinView>(key, *_skinParent);
  if (_model) LetMove(*_model, false);
}

void ObstacleSkinPlatformView::OnDespawned() {
  _turning.Kill();
  if (_model) LetMove(*_model, true);
  ManagerFactory::Get<ResourceManager>().Despawn(std::exchange(_model, {}));
  ObstacleView::OnDespawned();
}

void ObstacleSkinPlatformView::OnUsed() {
  auto& windows = ManagerFactory::Get<UIManager>().Windows;
  windows.Open<SkinsWindow>();
  if (_skin) windows.Open<SkinInfoWindow>({.Skin = _skin});
}

void InteractableObstacleWithDamage::OnDataSet(const ObstacleConfig& config) {
  _damage = dynamic_cast<const InteractableObjectDamageConfig*>(config.AdditionalConfig.get());
}

void InteractableObstacleWithDamage::OnUsed() {
  if (_damage) _hurting = Engine::StartRoutine(Object(), Hurt());
}

Engine::Routine InteractableObstacleWithDamage::Hurt() {
  Engine::World& world = *GetWorld();
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  while (world.At<C_HealthPoints>(hero).HealthPoints > 0) {
    co_await Engine::Seconds(_damage->Interval);
    DamageHero(world, world.At<C_EntityId>(MapObject()).EntityId,
               world.At<CS_Collider>(hero).at(0).Collider.Transform.Position, _damage->Damage,
               DamageSourceType::Obstacle);
  }
}

void InteractableObstacleWithVFXAndStates::OnDespawned() {
  Show(false);
  ObstacleView::OnDespawned();
}

void InteractableObstacleWithVFXAndStates::OnUsed() {
  if (_wasInteracted) return;
  Show(true);
  if (_interactSound) ManagerFactory::Get<SoundManager>().PlaySound(*_interactSound, "", &Object());
}

void InteractableObstacleWithVFXAndStates::Show(bool wasInteracted) {
  _wasInteracted = wasInteracted;
  _vfx->SetActive(wasInteracted);
  if (_interactedStateObjects.empty()) return;
  for (const auto& object : _activeStateObjects) object->SetActive(!wasInteracted);
  for (const auto& object : _interactedStateObjects) object->SetActive(wasInteracted);
}

}  // namespace Varnholt::Client

#pragma once

#include <optional>
#include <vector>

#include "App/Client/Obstacles/ObstacleView.h"
#include "Configs/Sounds/SoundType.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Motion/Routine.h"

namespace Engine {
class Image;
class Prefab;
}  // namespace Engine

namespace Varnholt::Common {
struct InteractableObjectDamageConfig;
struct SkinConfig;
}  // namespace Varnholt::Common

// What obstacles do when the hero comes. Their prefabs name these classes.
namespace Varnholt::Client {

class HeroSkinView;

// An obstacle that opens a window, such as a terminal, a wardrobe or a portal.
class ObstacleWindowView : public ObstacleView {
 public:
  static const Engine::Record& Description();

 private:
  void OnUsed() override;

  Engine::AssetRef<Engine::Prefab> _window;
};

// A sign that points to a resource.
class ObstacleSignView final : public ObstacleView {
 public:
  static const Engine::Record& Description();

 private:
  void OnDataSet(const Common::ObstacleConfig& config) override;

  // Points to the right, and is turned over to point to the left.
  Engine::Ref<Engine::SceneObject> _signDirection;
  Engine::Ref<Engine::Image> _signResourceImage;
};

// An outfit on a turning platform, which the hero can look at before he has it.
class ObstacleSkinPlatformView final : public ObstacleView {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  void OnDataSet(const Common::ObstacleConfig& config) override;
  void OnUsed() override;
  void PutOn(const std::string& key);

  Engine::Ref<Engine::SceneObject> _skinParent;
  // Seconds for one turn.
  float _animationTime = 5;

  const Common::SkinConfig* _skin = nullptr;
  Engine::Ref<HeroSkinView> _model;
  Engine::Tween _turning;
};

// An obstacle that hurts the hero for as long as he stays.
class InteractableObstacleWithDamage final : public ObstacleView {
 public:
  static const Engine::Record& Description();

 private:
  void OnDataSet(const Common::ObstacleConfig& config) override;
  void OnUsed() override;
  void OnHeroLeft() override { _hurting.Stop(); }
  Engine::Routine Hurt();

  const Common::InteractableObjectDamageConfig* _damage = nullptr;
  Engine::Routine _hurting;
};

// An obstacle that bursts, opens or falls over when the hero first comes.
class InteractableObstacleWithVFXAndStates final : public ObstacleView {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  void OnUsed() override;
  void Show(bool wasInteracted);

  Engine::Ref<Engine::SceneObject> _vfx;
  // What is seen before and after the hero came. Without any `_interactedStateObjects` the obstacle stays as
  // it was.
  std::vector<Engine::Ref<Engine::SceneObject>> _activeStateObjects, _interactedStateObjects;
  std::optional<Common::SoundType> _interactSound;

  bool _wasInteracted = false;
};

}  // namespace Varnholt::Client

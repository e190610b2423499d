#pragma once

#include "App/Common/Services/DiContext.h"
#include "Engine/Core/StateMachine.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Common {
struct C_Transform;
}

namespace Varnholt::Client {

// A tree, a rock or the like. It loses a piece with each stage and shakes when it is hit; full again, it
// grows out of the ground.
class ResourceDepositViewBase : public KW::MonoPoolableObject, public Common::IInjectable {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;
  void SetAndBindData(const Common::C_Transform& place, bool needUseIdleAnimation);

  // From 0, used up, to LastStageIndex, full.
  int CurrentStage() const { return _currentStage; }
  int LastStageIndex() const { return static_cast<int>(_stages.size()) - 1; }
  void SetStage(int stage);
  void SetGoldState(bool isGold);

  // Turns the deposit to glass, or back: by `step` at most.
  void FadeTowards(float alpha, float step);

  // The deposit is invisible until its growing begins.
  void Grow();
  void OnHit() { _isHit = true; }

  // Where numbers rise, and where what was gathered flies off.
  Engine::SceneObject& WorldPopupPosition() const { return *_worldPopupPosition; }
  Engine::SceneObject& ResourceAnimationPosition() const { return *_resourceAnimationPosition; }

 protected:
  void Inject(Common::DiContext& services) override;
  void OnCreated() override;
  void OnFrame() override { _animations.OnLogic(); }

  virtual void ShowStage(int stage) = 0;
  // For views that can do more than shake, grow and sway in the wind.
  virtual void AddStates(Engine::ConditionMachine& /*animations*/) {}
  virtual void OnGrowing() {}

  // Whether Grow was called and the growing has not begun yet.
  bool IsAboutToGrow() const { return _isGrowing; }
  const std::vector<Engine::Ref<Engine::SceneObject>>& Stages() const { return _stages; }
  const Common::ResourceDepositAnimationSettings& AnimationSettings() const {
    return _settings->ResourceAnimationSettings.ResourceDepositAnimationSettings;
  }

 private:
  void BuildStates();
  void BuildAnimations(bool needUseIdleAnimation);
  Engine::Tween MakeMining();
  Engine::Tween MakeSwaying();
  void StartSwaying();
  void StartMining();
  void StartGrowing();

  Common::ChipType _chipType = Common::ChipType::Ore;
  std::vector<Engine::Ref<Engine::SceneObject>> _stages;
  Engine::Ref<Engine::SceneObject> _worldPopupPosition;
  Engine::Ref<Engine::SceneObject> _resourceAnimationPosition;
  // The models of the deposit, which grow, shake and sway together.
  Engine::Ref<Engine::SceneObject> _meshTransform;
  Engine::Ref<Engine::SceneObject> _miningImpactParent;
  // Degrees.
  float _treeIdleShakeDegrees = 2;
  float _hitShakeDegrees = 3;

  const Common::GameSettings* _settings = nullptr;
  Engine::ConditionMachine _animations;
  Engine::Tween _mining, _growing, _swaying;
  glm::quat _startRotation{1, 0, 0, 0};
  int _currentStage = -1;
  float _alpha = 1;
  bool _isGold = false;
  bool _isHit = false;
  bool _isGrowing = false;
};

}  // namespace Varnholt::Client

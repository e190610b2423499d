#pragma once

#include <functional>
#include <vector>

#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class Button;
class CanvasGroup;
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// What a completed quest gives. A tap lets it fly to where it is counted; a finger shows how.
class RewardQuestView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // `collected` comes when everything has arrived.
  void SetData(std::vector<Common::ItemAmount> rewards, std::function<void()> collected);
  void SetVisible(bool isVisible);
  // Collects the rewards as if the player had tapped on them.
  void Collect();
  // Rewards that still fly arrive at once.
  void Reset();

 private:
  void OnCreated() override;
  Engine::Tween MakeHint() const;

  Engine::Ref<CellList> _rewards;
  Engine::Ref<Engine::Button> _collectButton;
  // Where the rewards start.
  Engine::Ref<Engine::SceneObject> _rewardParticlesContainer;
  Engine::Ref<Engine::SceneObject> _finger;
  // The rings below the finger's tip.
  Engine::Ref<Engine::CanvasGroup> _tapParticles;

  std::vector<Common::ItemAmount> _currentRewards;
  std::function<void()> _collected;
  Engine::Tween _fingerSequence, _rewardAnimation;
  Engine::Subscription _click;
};

}  // namespace Varnholt::Client

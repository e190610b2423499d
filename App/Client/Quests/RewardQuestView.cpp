#include "App/Client/Quests/RewardQuestView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/RewardItemView.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RewardQuestView, _rewards, _collectButton, _rewardParticlesContainer, _finger,
                   _tapParticles);

void RewardQuestView::OnCreated() {
  _click = _collectButton->Clicked.Subscribe([this] { Collect(); });
}

void RewardQuestView::SetData(std::vector<ItemAmount> rewards, std::function<void()> collected) {
  _currentRewards = std::move(rewards);
  _collected = std::move(collected);
  // The button stays pressed until the next quest comes: a second tap would only delay that.
  _collectButton->SetInteractable(true);
  _rewards->Show<RewardItemView>(
      _currentRewards, [](RewardItemView& view, const ItemAmount& reward) { view.SetData(reward); });
}

void RewardQuestView::SetVisible(bool isVisible) {
  if (isVisible == Object().IsActive()) return;
  Object().SetActive(isVisible);
  _collectButton->SetInteractable(true);
  _fingerSequence.Kill();
  // A quick tap may have stopped the finger halfway through its turn.
  _finger->GetTransform().SetLocalRotation({1, 0, 0, 0});
  _finger->SetActive(isVisible);
  if (isVisible) _fingerSequence = MakeHint();
}

Engine::Tween RewardQuestView::MakeHint() const {
  const float pause = ManagerFactory::Get<SettingsManager>()
                          .GetGameSettings()
                          .UISettings.QuestRewardPopupBounceAnimationDuration;
  Engine::SceneObject& rings = _tapParticles->Object();
  return Engine::Sequence()
      .Append(ManagerFactory::Get<StandardAnimationManager>().GetStandardAnimationByType(
          StandardAnimationType::DefaultScaleBounce, _collectButton->Object()))
      .Insert(0.2, Engine::TurnBy(*_finger, {0, 0, 13}, 0.2).Loops(2, Engine::LoopMode::BackAndForth))
      .Insert(0.4, Engine::ScaleTo(rings, 1, 0.5).From(0.3f))
      .Insert(0.4, Engine::Animate(*_tapParticles, &Engine::CanvasGroup::Alpha,
                                   &Engine::CanvasGroup::SetAlpha, 0, 0.5)
                       .From(1))
      .Wait(pause)
      .Loops(-1)
      .TiedTo(Object());
}

void RewardQuestView::Collect() {
  _collectButton->SetInteractable(false);
  // The player has understood what the finger means.
  _fingerSequence.Kill();
  _finger->SetActive(false);
  _tapParticles->SetAlpha(0);
  const auto& ui = ManagerFactory::Get<UIManager>();
  auto& animations = ManagerFactory::Get<RewardAnimationManager>();
  auto& quests = ManagerFactory::Get<ClientQuestManager>();
  _rewardAnimation = Engine::Sequence();
  for (const ItemAmount& reward : _currentRewards) {
    if (auto* const counters = ui.Find<ResourcePanel>())
      counters->ForceShowResourceItemViewForItemType(reward.ItemType);
    _rewardAnimation.Insert(0, animations.GetRewardAnimationSequence(reward, *_rewardParticlesContainer));
  }
  quests.IsGettingRewardAnimationPlaying = true;
  // The player gets his reward however the animation ends.
  _rewardAnimation.OnKilled([this, view = Engine::Ref(*this), &quests] {
    quests.IsGettingRewardAnimationPlaying = false;
    if (view) _collected();
  });
}

void RewardQuestView::Reset() {
  _rewardAnimation.CompleteAndKill();
}

}  // namespace Varnholt::Client

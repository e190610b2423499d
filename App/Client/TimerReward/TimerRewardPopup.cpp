/*
 * Keeps the popup in one of two states, waiting or ready, and compares them with the clock in each
 * frame. A claim starts the animation and sends a request but leaves the state alone. Once a later
 * target time has come in, OnFrame sees the popup fall back from ready to waiting, and that ends
 * the claim and brings up the next reward.
 */
#include "App/Client/TimerReward/TimerRewardPopup.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/TimerReward/TimerRewards.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Messages/RewardMessages.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(TimerRewardPopup, .Inherits<WindowBase>(), _rewardIcon, _rewardText, _timerPanelView,
                        _closeButton, _shine, _claimButton);

void TimerRewardPopup::OnOpened() {
  _isClaiming = false;
  Subscriptions += _claimButton->Clicked.Subscribe([this] { Claim(); });
  ShowReward();
  // Called outright, because OnFrame acts only on a difference and _isReady may still hold the
  // state of the last opening. OnFrame then fills in the timer at once.
  SetReady(TimeToTimerReward(*GetWorld()) <= Engine::TimeSpan{});
  OnFrame();
}

void TimerRewardPopup::OnFrame() {
  if (!IsOpen() || !GetWorld()) return;
  const Engine::TimeSpan left = TimeToTimerReward(*GetWorld());
  const bool isReady = left <= Engine::TimeSpan{};
  if (isReady != _isReady) SetReady(isReady);
  if (!isReady) _timerPanelView->SetTargetTime(static_cast<float>(left.Seconds()));
}

void TimerRewardPopup::SetReady(bool isReady) {
  _isReady = isReady;
  _timerPanelView->Object().SetActive(!isReady);
  _closeButton->SetActive(!isReady);
  _shine->SetActive(isReady);
  _claimButton->SetInteractable(isReady);
  // Becoming ready returns before the exchange and so leaves the mark of a claim alone. Becoming
  // not ready clears it, and only if there was a claim does the picture change.
  if (isReady || !std::exchange(_isClaiming, false)) return;
  ShowReward();
}

void TimerRewardPopup::ShowReward() {
  const ItemAmount reward = GetNextTimerReward(*GetWorld());
  ShowPicture(*_rewardIcon, reward);
  _rewardText->SetText(FormatCount(reward));
}

void TimerRewardPopup::Claim() {
  // Further presses end here until the mark is cleared, so one claim makes one animation and one
  // request.
  if (std::exchange(_isClaiming, true)) return;
  const ItemAmount reward = GetNextTimerReward(*GetWorld());
  // The animation is made before the hero has the reward, so that the counter can wait for what flies there.
  ManagerFactory::Get<RewardAnimationManager>().CreateRewardAnimation(reward, _rewardIcon->Object());
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      TimerRewardClaimRequestNetworkMessage{});
}

}  // namespace Varnholt::Client

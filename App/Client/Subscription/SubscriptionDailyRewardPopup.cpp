/*
 * Shows the daily rewards for the days still to be claimed, and plays their collection. OnOpened
 * counts the days and shows either the claim button or the collected text. Claim hides the button,
 * starts the animation and then sends the request to the server; the animation doesn't wait for an
 * answer. DayRewards supplies the list both for filling the cells and for animating them, so a
 * cell's index is the same in both.
 */
#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Subscription/SubscriptionRewardCell.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Subscription/SubscriptionDays.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Core/Clock.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::CanvasGroup;

DESCRIBE_COMPONENT_WITH(SubscriptionDailyRewardPopup, .Inherits<WindowBase>(), _descriptionText, _cells,
                        _claimButton, _collectedText);

namespace {

constexpr double SecondsBetweenRewards = 0.1;

ItemAmounts DayRewards(Engine::World& world) {
  return ShownRewards(world, world.Single<C_SubscriptionConfig>().SubscriptionConfig->DayRewards);
}

}  // namespace

void SubscriptionDailyRewardPopup::OnOpened() {
  const int days =
      CountSubscriptionDays(GetWorld()->Single<C_SubscriptionInfo>(), GetWorld()->GetClock().Now());
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  std::string description = localization.GetString("Subscription", "vip_daily_description");
  if (days > 0) {
    description += "\n" + localization.GetLocalizedSmartString("Subscription",
                                                               "vip_daily_additional_description", {days});
  }
  _descriptionText->SetText(description);
  ShowRewardCells(*_cells, DayRewards(*GetWorld()), days);
  // With days to claim it starts at 0, because PlayClaimed fades it in from whatever alpha it has.
  _collectedText->SetAlpha(days > 0 ? 0 : 1);
  _claimButton->Object().SetActive(days > 0);
  Subscriptions += _claimButton->Clicked.Subscribe([this] { Claim(); });
}

void SubscriptionDailyRewardPopup::Claim() {
  // Hidden first, so that a second tap can't send another request.
  _claimButton->Object().SetActive(false);
  // An animation still running is brought to its end before its handle is replaced.
  _collecting.CompleteAndKill();
  _collecting = PlayClaimed().TiedTo(Object());
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      RequestCollectSubscriptionDayRewardsNetworkMessage{});
  ManagerFactory::Get<SoundManager>().PlaySound(SoundType::QuestRewardReceive);
}

Engine::Tween SubscriptionDailyRewardPopup::PlayClaimed() {
  const Engine::Tween sequence = Engine::Sequence();
  for (size_t i = 0; i < DayRewards(*GetWorld()).size(); ++i) {
    SubscriptionRewardCell& cell = _cells->At<SubscriptionRewardCell>(i);
    cell.Checkmark().SetActive(true);
    // The first cell starts at 0.1 seconds, the second at 0.2, the third at 0.3. Each checkmark
    // takes 0.3 seconds, so neighbours overlap.
    const double start = SecondsBetweenRewards * static_cast<double>(i + 1);
    // Insert places the tween at a fixed time, where Append would wait for the previous checkmark
    // to finish.
    sequence.Insert(start, Engine::ScaleTo(cell.Checkmark(), 1, 0.3).From(0).Ease(Engine::Ease::OutBack));
    // The animation is made before the hero has the reward, so that the counter can wait for what flies
    // there.
    ManagerFactory::Get<RewardAnimationManager>()
        .CreateRewardAnimation(cell.Reward(), cell.Object())
        .Delay(start);
  }
  // Follows the last checkmark: with three rewards it begins at 0.6 seconds and ends at 0.85.
  return sequence.Append(
      Engine::Animate(*_collectedText, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.25));
}

}  // namespace Varnholt::Client

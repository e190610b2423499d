#include "App/Client/Chests/ChestUIController.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Client/Widgets/PurchaseButtonsView.h"
#include "App/Common/Components/Contracts.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ChestUIController, _reward, _rewardCountText, _rewardIcon, _cooldown,
                   _rewardCountWithCooldownText, _rewardWithCooldownIcon, _rewardCooldownText, _purchase,
                   _belowChest);

void ChestUIController::OnCreated() {
  _purchases = _purchase->OnPurchase.Subscribe([this](bool isPaid) {
    // The buttons can still be seen while they leave.
    if (_shown == Panel::Purchase) OnTookReward.Publish(isPaid);
  });
}

void ChestUIController::SetOffer(const C_ResourcePurchasing& offer) {
  const ItemAmount& reward = offer.PurchaseByAds;
  for (Engine::Text* const count : {_rewardCountText.Get(), _rewardCountWithCooldownText.Get()}) {
    count->SetText(FormatCount(reward));
    count->Object().SetActive(HasCount(reward.ItemType));
  }
  for (Engine::Image* const image : {_rewardIcon.Get(), _rewardWithCooldownIcon.Get()})
    ShowPicture(*image, reward);
  _purchase->SetData(offer);
}

void ChestUIController::SetTimeLeft(float seconds) {
  _rewardCooldownText->SetText(TimeShowFormatUtil::GetTimeString(seconds, 2));
}

void ChestUIController::OfferBelow(bool isBelow) {
  Engine::Rect::Of(_purchase->Object()).SetPosition({0, isBelow ? -_belowChest : 0});
}

void ChestUIController::Show(std::optional<Panel> panel) {
  if (panel == _shown) return;
  const std::optional<Panel> before = std::exchange(_shown, panel);
  if (!before) return PopUp();
  ManagerFactory::Get<StandardAnimationManager>().SetShown(ObjectOf(*before), false, [this] { PopUp(); });
}

void ChestUIController::Reset() {
  _shown.reset();
  for (const Panel panel : {Panel::Reward, Panel::Cooldown, Panel::Purchase}) {
    ManagerFactory::Get<StandardAnimationManager>().TryForceStop(ObjectOf(panel));
    ObjectOf(panel).SetActive(false);
  }
}

void ChestUIController::PopUp() {
  if (_shown) ManagerFactory::Get<StandardAnimationManager>().SetShown(ObjectOf(*_shown), true);
}

Engine::SceneObject& ChestUIController::ObjectOf(Panel panel) const {
  switch (panel) {
    case Panel::Reward: break;
    case Panel::Cooldown: return *_cooldown;
    case Panel::Purchase: return _purchase->Object();
  }
  return *_reward;
}

}  // namespace Varnholt::Client

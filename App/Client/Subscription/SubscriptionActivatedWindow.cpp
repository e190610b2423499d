/*
 * Shows the subscription's outfit and first rewards, and lets them come in one after the other.
 * OnOpened blocks input, fills the outfit and the reward cells and then starts the sequence, whose
 * end unblocks input. ShowFirstRewards tells Appear whether there is a reward block to bring in.
 * The tween is kept in _appearing so that OnClosed can finish it early.
 */
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"

#include "App/Client/Skins/SkinRenderView.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Subscription/SubscriptionRewardCell.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::CanvasGroup;
using Engine::Rect;
using Engine::Tween;

DESCRIBE_COMPONENT_WITH(SubscriptionActivatedWindow, .Inherits<WindowBase>(), _outfitBlock, _image,
                        _imageGroup, _tapToContinue, _shine, _titleElement, _rewardBlock, _rewardCells,
                        _imageDelay, _imageDuration, _scaleInDuration);

namespace {

// From so far below the picture rises to its place.
constexpr float RisingDistance = 200;

// OutBack overshoots the full size a little before it settles at 1.
Tween Grow(Engine::SceneObject& part, float from, double seconds) {
  return Engine::ScaleTo(part, 1, seconds).From(from).Ease(Engine::Ease::OutBack);
}

Tween Fade(CanvasGroup& group, double seconds) {
  return Engine::Animate(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, seconds).From(0);
}

}  // namespace

void SubscriptionActivatedWindow::OnOpened() {
  SetInteractable(false);
  ShowOutfit();
  ManagerFactory::Get<SoundManager>().PlaySound(SoundType::QuestComplete);
  _appearing = Appear(ShowFirstRewards()).OnCompleted([this] { SetInteractable(true); }).TiedTo(Object());
}

void SubscriptionActivatedWindow::OnClosed() {
  // Completed, not just stopped: Appear takes the picture's current position as its goal, so a
  // picture left halfway would shift the goal of a later opening.
  _appearing.CompleteAndKill();
  SkinStage().Hide();
}

void SubscriptionActivatedWindow::ShowOutfit() {
  const int id = GetWorld()->Single<C_SubscriptionConfig>().SubscriptionConfig->StaticRewards.SkinId;
  const SkinConfig* const skin = GetWorld()->Single<C_SkinsConfig>().Config->GetSkinConfig(id);
  // A SkinId without a config hides the block and leaves the picture's texture as it was.
  _outfitBlock->SetActive(skin != nullptr);
  if (skin) _image->SetTexture(SkinStage().Show(*GetWorld(), *skin));
}

bool SubscriptionActivatedWindow::ShowFirstRewards() {
  // Until the flag is set, the server is still about to give the first rewards.
  const ItemAmounts rewards = GetFirstRewards(*GetWorld());
  _rewardBlock->SetActive(!rewards.empty());
  ShowRewardCells(*_rewardCells, rewards);
  return !rewards.empty();
}

// With the default durations the picture rises and fades in from 0.2 to 0.5 seconds, the shine and
// title grow until 0.8, the rewards until 1.1, and the tap hint is full at 1.3, or at 1.0 without
// rewards.
Tween SubscriptionActivatedWindow::Appear(bool hasRewards) {
  Rect& rect = Rect::Of(_image->Object());
  const glm::vec2 place = rect.Position();
  const Tween sequence =
      Engine::Sequence()
          .Wait(_imageDelay)
          .Append(Engine::Animate(rect, &Rect::Position, &Rect::SetPosition, place, _imageDuration)
                      .From(place - glm::vec2(0, RisingDistance)))
          .Join(Fade(*_imageGroup, _imageDuration))
          .Append([] { SkinStage().ShowVFX(); })
          .Append(Grow(*_shine, 0, _scaleInDuration))
          .Join(Grow(*_titleElement, 0, _scaleInDuration));
  // Append extends the tween behind this handle, so its result isn't needed here.
  if (hasRewards) sequence.Append(Grow(*_rewardBlock, 0.5f, _scaleInDuration));
  return sequence.Append(Fade(*_tapToContinue, 0.2));
}

}  // namespace Varnholt::Client

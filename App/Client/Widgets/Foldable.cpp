/*
 * Folds an entry away in two steps: its alpha fades to 0, then its layout height shrinks from the
 * present one to 0. The flag lets only the first Fold start this, until Unfold clears it and puts
 * back alpha, touches, height and activity.
 */
#include "App/Client/Widgets/Foldable.h"

#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(Foldable, _group, _element);

void Foldable::Fold(std::function<void()> folded) {
  // A call on a folded entry ends here, and its callback is never run.
  if (std::exchange(_isFolded, true)) return;
  const Common::ShopBlockAnimationSettings& settings =
      Common::ManagerFactory::Get<SettingsManager>().GetGameSettings().ShopBlockAnimationSettings;
  _group->SetBlocksTouches(false);
  // Measured once, up front: the tween's getter returns this number as its start.
  const float height = Engine::Rect::Of(Object()).Size().y;
  _folding = Engine::Sequence()
                 .Append(Engine::Animate(*_group, &Engine::CanvasGroup::Alpha, &Engine::CanvasGroup::SetAlpha,
                                         0, settings.FadeOutDurationInSeconds)
                             .Ease(settings.FadeOutEase))
                 .Append(Engine::Animate(
                             *this, [height](const Foldable&) { return height; }, &Foldable::SetHeight, 0,
                             settings.ScaleOutDurationInSeconds)
                             .Ease(settings.ScaleOutEase))
                 .OnCompleted([this, folded = std::move(folded)] {
                   // Hidden first, so the callback already finds the entry inactive.
                   Object().SetActive(false);
                   if (folded) folded();
                 });
}

void Foldable::SetHeight(float height) {
  _element->SetMinSize({-1, height});
  _element->SetPreferredSize({-1, height});
}

void Foldable::Unfold() {
  // Must be stopped, or a sequence still running would go on shrinking the entry and hide it in
  // the end.
  _folding.Kill();
  _isFolded = false;
  _group->SetAlpha(1);
  _group->SetBlocksTouches(true);
  SetHeight(-1);
  Object().SetActive(true);
}

}  // namespace Varnholt::Client

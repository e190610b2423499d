/*
 * Shows the seconds until the next interstitial once few enough are left and an ad would not
 * disturb, or throughout if the cheat asks for it.
 */
#include "App/Client/Ads/InterstitialTimerView.h"

#include "App/Client/Ads/Interstitials.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(InterstitialTimerView, _timerText, _showAllTime);

void InterstitialTimerView::OnFrame() {
  const bool isAwaited = _world && !_world->Query<C_InterstitialsTimer>().IsEmpty();
  // The timer's start is corrected only when the pause ends. Until then the time left would seem
  // to shrink, so the text is left as it is.
  if (isAwaited && ManagerFactory::Get<PauseStatusManager>().GetPauseStatus().GamePause) return;
  // An ad that is due waits while the hero is busy, so the time left may be below zero.
  const double left = isAwaited ? std::max(GetRemainingInterstitialTime(*_world).Seconds(), 0.0) : 0;
  const InterstitialsConfig* const config =
      isAwaited ? _world->Single<C_InterstitialConfig>().Config.get() : nullptr;
  const bool isShown =
      isAwaited && (_showAllTime || (left <= config->ShowTimerInSeconds && !WouldDisturb(*_world)));
  _timerText->Object().SetActive(isShown);
  // The config is null unless an ad is awaited, which isShown implies.
  if (isShown) {
    // With 2.4 seconds left it shows 3, and the last second shows 1.
    _timerText->SetText(ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
        config->ShowTimerTemplate, {static_cast<int>(left) + 1}));
  }
}

}  // namespace Varnholt::Client

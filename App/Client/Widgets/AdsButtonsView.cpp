/*
 * Fills two buttons, one with a price and one for an ad, and hands out their click signals. Each
 * frame both are made pressable or not by the same pause status, so a value set elsewhere lasts no
 * longer than a frame.
 */
#include "App/Client/Widgets/AdsButtonsView.h"

#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(AdsButtonsView, _hardCurrencyButton, _adsButton, _hardCurrencyPriceIcon,
                   _hardCurrencyPriceText);

void AdsButtonsView::SetData(Common::ItemType currency, const std::string& price, bool hasAds) {
  const Common::ItemSettings* const item =
      Common::ManagerFactory::Get<SettingsManager>().GetGameSettings().ItemsSettings.GetItemSettings(
          currency);
  // A currency without settings leaves the earlier sprite in place.
  if (item) _hardCurrencyPriceIcon->SetSprite(item->Icon);
  _hardCurrencyPriceText->SetText(price);
  // Hiding works where disabling would not: OnFrame sets anew each frame whether the buttons can
  // be pressed.
  _hardCurrencyButton->Object().SetActive(currency != Common::ItemType::None);
  _adsButton->Object().SetActive(hasAds);
}

void AdsButtonsView::OnFrame() {
  const bool isAdOnItsWay =
      Common::ManagerFactory::Get<Common::PauseStatusManager>().GetPauseStatus().AdsPause;
  _hardCurrencyButton->SetInteractable(!isAdOnItsWay);
  _adsButton->SetInteractable(!isAdOnItsWay);
}

Engine::Signal<>& AdsButtonsView::PriceClicked() const {
  return _hardCurrencyButton->Clicked;
}
Engine::Signal<>& AdsButtonsView::AdsClicked() const {
  return _adsButton->Clicked;
}

}  // namespace Varnholt::Client

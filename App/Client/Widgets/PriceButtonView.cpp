/*
 * Gives a button its different faces. Each goes through Show, which sets icon, text, text colour,
 * slab and whether it can be pressed, so that these do not linger from the face before. What
 * differs from that, such as the colour of a price too high, must be set after Show.
 */
#include "App/Client/Widgets/PriceButtonView.h"

#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(PriceButtonView, _button, _slab, _icon, _text, _adIcon, _waitIcon, _color,
                   _tooExpensiveColor);

void PriceButtonView::ShowPrice(const ItemAmount& price, bool isAffordable, const std::string& goods) {
  Show(ManagerFactory::Get<SettingsManager>().GetIconByItemType(price.ItemType), std::to_string(price.Amount),
       true);
  _button->SetDeal(fmt::format("{} for {}", goods, price.ToString()));
  // Only the look is disabled: Show has just made the button pressable, and it stays so.
  _slab->SetDisabled(!isAffordable);
  if (!isAffordable) _text->SetColor(_tooExpensiveColor);
}

void PriceButtonView::ShowOwnedAndPrice(const ItemAmount& price, int owned) {
  // Called for its icon, colour and deal; the bare amount it writes is replaced below. Owning 0 of
  // 1 gives "0/1" in the colour for too expensive.
  ShowPrice(price, owned >= price.Amount);
  _text->SetText(fmt::format("{}/{}", owned, price.Amount));
}

void PriceButtonView::ShowAd() {
  Show(_adIcon, ManagerFactory::Get<LocalizationManager>().GetUIText("free"), true);
  _button->SetDeal("for an ad");
}

void PriceButtonView::ShowTimeLeft(Engine::TimeSpan left) {
  Show(_waitIcon, TimeShowFormatUtil::GetTimeString(static_cast<float>(left.Seconds()), 2), false);
}

void PriceButtonView::ShowText(const std::string& text, bool isInteractable) {
  Show({}, text, isInteractable);
  _button->SetDeal(text);
}

void PriceButtonView::Show(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& text,
                           bool isInteractable) {
  // An empty icon, as ShowText passes, hides the image.
  _icon->Object().SetActive(static_cast<bool>(icon));
  if (icon) _icon->SetSprite(icon);
  _text->SetText(text);
  // Takes back the colour that an unaffordable price may have left.
  _text->SetColor(_color);
  _slab->SetDisabled(!isInteractable);
  _button->SetInteractable(isInteractable);
}

Engine::Signal<>& PriceButtonView::Clicked() const {
  return _button->Clicked;
}

// Leaves the look of the slab alone, and holds only until the next Show.
void PriceButtonView::SetInteractable(bool isInteractable) {
  _button->SetInteractable(isInteractable);
}

}  // namespace Varnholt::Client

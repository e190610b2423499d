/*
 * Fills a price tag with an icon and a text, and a button that carries such a tag with a caption
 * and a click handler.
 */
#include "App/Client/Widgets/PriceTagView.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(PriceTagView, _priceIcon, _priceText);
DESCRIBE_COMPONENT(ButtonWithPriceTag, _priceTag, _buttonText, _button);

void PriceTagView::SetData(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& price) {
  _priceIcon->SetSprite(icon);
  _priceText->SetText(price);
}

void ButtonWithPriceTag::SetData(const std::string& text, const Engine::AssetRef<Engine::Sprite>& priceIcon,
                                 const std::string& price, std::function<void()> onClick) {
  _priceTag->SetData(priceIcon, price);
  _buttonText->SetText(text);
  // The new subscription takes the place of the one held, so filling the button again does not add
  // a second handler; without a handler, an empty one is held.
  _click = onClick ? _button->Clicked.Subscribe(std::move(onClick)) : Engine::Subscription();
}

}  // namespace Varnholt::Client

#include "App/Client/Offers/HUDOfferButtonView.h"

#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Offers/OfferView.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(HUDOfferButtonView, _clickButton, _icon, _timerPanel);

void HUDOfferButtonView::OnCreated() {
  _clicks = _clickButton->Clicked.Subscribe([this] { OpenOfferPopup(*_world, {.Offer = _offer}); });
}

void HUDOfferButtonView::SetData(Engine::World& world, Engine::Entity offer) {
  _world = world;
  _offer = offer;
  const OfferConfig& config = *world.At<C_OfferConfig>(offer).Config;
  _icon->SetSprite(GetOfferPicture(config, config.HUDIcon));
  OnFrame();
}

void HUDOfferButtonView::OnFrame() {
  const bool hasEnd = _world && _world->IsEnabled<C_Cooldown>(_offer);
  _timerPanel->Object().SetActive(hasEnd);
  if (hasEnd) _timerPanel->SetTargetTime(std::max(0.0f, _world->At<C_Cooldown>(_offer).TimeLeftInSeconds));
}

}  // namespace Varnholt::Client

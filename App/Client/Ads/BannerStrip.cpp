/*
 * Shows the strip while the ad banner has a height, and fits it to the covered part of the screen.
 */
#include "App/Client/Ads/BannerStrip.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Services/AdMediation.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/SafeArea.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(BannerStrip, _strip);

void BannerStrip::OnFrame() {
  const float banner = Engine::Application::Current().GetServices().AdMediation->BannerHeight();
  _strip->Object().SetActive(banner > 0);
  if (banner <= 0) return;
  // In canvas units: 150 covered at a scale factor of 3 give 50.
  _strip->SetHeight(Engine::SafeArea::HeightCoveredBelow() / Engine::Canvas::Above(Object())->ScaleFactor());
}

}  // namespace Varnholt::Client

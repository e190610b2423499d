#include "App/Client/Ads/BannerStrip.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Services/AdMediation.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(BannerStrip, _strip);

void BannerStrip::OnFrame() {
  const float banner = Engine::Application::Current().GetServices().AdMediation->BannerHeight();
  _strip->Object().SetActive(banner > 0);
  if (banner <= 0) return;
  const float height = Engine::Application::Current().GetScreen().SafeMin.y + banner;
  _strip->SetHeight(height / Engine::Canvas::Above(Object())->ScaleFactor());
}

}  // namespace Varnholt::Client

#include "Main/Panels/ServicePanels.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Services/Local/LocalAds.h"
#include "Engine/Ui/Canvas.h"

namespace Varnholt {

using Engine::Application;
using Engine::ServiceCalls;
using Engine::ServiceEnding;

DESCRIBE_COMPONENT(ServicePanels, _ad, _purchase, _banner);

namespace {

std::string Find(const ServiceCalls::Parameters& parameters, std::string_view name) {
  for (const auto& [key, value] : parameters) {
    if (key == name && value.As<std::string>()) return *value.As<std::string>();
  }
  return "";
}

}  // namespace

void ServicePanels::AskThePlayer(ServiceCalls& calls) {
  for (const char* const operation : {"AdMediation.Show", "ProductStore.Buy"}) {
    calls.Set(operation, {.How = ServiceEnding::Kind::Asking});
  }
}

void ServicePanels::OnCreated() {
  Application::Current().GetServiceCalls().SetAsker([this](const std::string& operation,
                                                           const ServiceCalls::Parameters& parameters,
                                                           std::function<void(ServiceEnding)> answer) {
    if (operation == "AdMediation.Show") {
      _ad->Open(Find(parameters, "format") == "Rewarded", std::move(answer));
    } else if (operation == "ProductStore.Buy") {
      _purchase->Open(Find(parameters, "product"), Find(parameters, "price"), std::move(answer));
    } else {
      answer({});
    }
  });
}

void ServicePanels::OnDestroyed() {
  Application::Current().GetServiceCalls().SetAsker(nullptr);
}

void ServicePanels::OnFrame() {
  // A real banner shows itself.
  const auto* const ads =
      dynamic_cast<const Engine::LocalAds*>(Application::Current().GetServices().AdMediation.get());
  const float height = ads ? ads->BannerHeight() : 0;
  _banner->Object().SetActive(height > 0);
  // Above the rim of the screen, as on a phone.
  const float scale = Engine::Canvas::Above(Object())->ScaleFactor();
  const float rim = Application::Current().GetScreen().SafeMin.y;
  _banner->SetOffsets({0, rim / scale}, {0, (rim + height) / scale});
}

}  // namespace Varnholt

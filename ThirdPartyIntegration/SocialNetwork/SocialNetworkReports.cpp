#include "ThirdPartyIntegration/SocialNetwork/SocialNetworkReports.h"

#include "Engine/App/Application.h"

namespace Varnholt::Client {

void SocialNetworkReports::Init(Engine::Application& application) {
  _service = application.GetServices().SocialNetwork.get();
  _pauses = application.PauseChanged.Subscribe([this](bool isPaused) {
    if (!isPaused) Report();
  });
  Report();
}

void SocialNetworkReports::Report() const {
  if (_service->IsStarted()) return _service->SendActivation();
  _service->Start().Then([service = _service](const Engine::Outcome<Engine::Done>& start) {
    if (start) service->SendActivation();
  });
}

}  // namespace Varnholt::Client

#include "Engine/Services/Local/LocalBackEnd.h"

namespace Engine {

Future<Done> LocalOnlineServices::Start(const std::string& environment) {
  _state = OnlineServicesState::Initializing;
  const Future<Done> start = _calls.Answer("OnlineServices.Start", {{"environment", environment}});
  start.Then([this](const Outcome<Done>& end) {
    _state = end ? OnlineServicesState::Initialized : OnlineServicesState::Uninitialized;
  });
  return start;
}

}  // namespace Engine

#include "App/Client/Connection/EthernetConnectionManager.h"

#include <algorithm>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

constexpr double SecondsBetweenChecks = 20;

double Now() {
  return Engine::Application::Current().GetClock().SecondsSinceStart();
}

}  // namespace

void EthernetConnectionManager::Initialize(Engine::Reachability& reachability,
                                           const std::vector<std::string>& addresses) {
  _reachability = &reachability;
  _addresses.clear();
  for (const std::string& link : addresses) _addresses.push_back({.Link = link});
}

bool EthernetConnectionManager::HasChecked() const {
  return std::ranges::all_of(_addresses, [](const Address& address) { return address.NextCheck > 0; });
}

void EthernetConnectionManager::UpdateState() {
  if (!_changed.HasSubscribers()) return;
  const bool isRequested = std::exchange(_isCheckRequested, false);
  for (Address& address : _addresses) {
    if (!address.IsAsked && (isRequested || Now() >= address.NextCheck)) Ask(address);
  }
}

void EthernetConnectionManager::Ask(Address& address) {
  address.IsAsked = true;
  _reachability->Request(address.Link).Then([this, &address](const Engine::Outcome<Engine::Done>& end) {
    address.IsAsked = false;
    address.IsReached = static_cast<bool>(end);
    address.NextCheck = Now() + SecondsBetweenChecks;
    Judge();
  });
}

void EthernetConnectionManager::Judge() {
  const bool isConnected = std::any_of(_addresses.begin(), _addresses.end(),
                                       [](const Address& address) { return address.IsReached; });
  if (std::exchange(_isConnected, isConnected) != isConnected) _changed.Publish(isConnected);
}

void EthernetConnectionManager::RequestCheck(Answer callback) {
  if (_check) return _check->Waiting.push_back(std::move(callback));
  _check = std::make_shared<Check>();
  _check->Waiting.push_back(std::move(callback));
  _check->OpenRequests = _addresses.size();
  for (const Address& address : _addresses) {
    _reachability->Request(address.Link)
        .Then([this, check = _check](const Engine::Outcome<Engine::Done>& end) {
          --check->OpenRequests;
          // The first address that answers decides. Without any, the last failure does.
          if (check != _check || (!end && check->OpenRequests > 0)) return;
          _check = nullptr;
          for (const Answer& answer : check->Waiting) {
            Engine::Guard("EthernetConnectionManager", [&] { answer(static_cast<bool>(end)); });
          }
        });
  }
}

}  // namespace Varnholt::Client

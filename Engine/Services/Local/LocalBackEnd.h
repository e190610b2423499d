#pragma once

#include "Engine/Services/BackEnd.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// Operation: Check (fails with a status).
class LocalBackEnd final : public BackEnd {
 public:
  explicit LocalBackEnd(ServiceCalls& calls) : _calls(calls) {}

  Future<Done> CheckAvailability() override { return _calls.Answer("BackEnd.Check"); }

 private:
  ServiceCalls& _calls;
};

// Operation: Start.
class LocalOnlineServices final : public OnlineServices {
 public:
  explicit LocalOnlineServices(ServiceCalls& calls) : _calls(calls) {}

  OnlineServicesState State() const override { return _state; }
  Future<Done> Start(const std::string& environment) override;

 private:
  ServiceCalls& _calls;
  OnlineServicesState _state = OnlineServicesState::Uninitialized;
};

// Sends nothing, so that the game starts without a network. Operation: Request, for all addresses or for one.
class LocalReachability final : public Reachability {
 public:
  explicit LocalReachability(ServiceCalls& calls) : _calls(calls) {}

  Future<Done> Request(const std::string& address) override {
    return _calls.Answer("Reachability.Request", {{"address", address}}).Within(10);
  }

 private:
  ServiceCalls& _calls;
};

}  // namespace Engine

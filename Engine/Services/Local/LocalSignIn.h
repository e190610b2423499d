#pragma once

#include "Engine/Services/ServiceCalls.h"
#include "Engine/Services/SignIn.h"

namespace Engine {

// Operations: Authenticate (gives the id of another player), ServerCode.
class LocalGamesSignIn final : public GamesSignIn {
 public:
  explicit LocalGamesSignIn(ServiceCalls& calls) : _calls(calls) {}

  void Activate() override { _calls.Note("GamesSignIn.Activate"); }
  Future<std::string> Authenticate(bool isSilent) override;
  Future<std::string> RequestServerCode() override;

 private:
  ServiceCalls& _calls;
  std::string _user;
};

// Operation: SignIn (gives the id of another user).
class LocalCloudSignIn final : public CloudSignIn {
 public:
  explicit LocalCloudSignIn(ServiceCalls& calls) : _calls(calls) {}

  Future<CloudUser> SignIn(const std::string& serverCode) override;

 private:
  ServiceCalls& _calls;
};

}  // namespace Engine

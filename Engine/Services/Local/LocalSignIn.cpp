#include "Engine/Services/Local/LocalSignIn.h"

#include <stdexcept>

namespace Engine {
namespace {

// What stands before the player's id in a code.
const std::string CodeStart = "code-of-";

}  // namespace

Future<std::string> LocalGamesSignIn::Authenticate(bool isSilent) {
  return _calls.Answer<std::string>("GamesSignIn.Authenticate", {{"isSilent", isSilent}},
                                    [this](const std::string& text) {
                                      _user = text.empty() ? StandInAccount : text;
                                      return _user;
                                    });
}

Future<std::string> LocalGamesSignIn::RequestServerCode() {
  return _calls.Answer<std::string>("GamesSignIn.ServerCode", {}, [this](const std::string& text) {
    if (_user.empty()) throw std::runtime_error("Nobody is signed in");
    return text.empty() ? CodeStart + _user : text;
  });
}

Future<CloudUser> LocalCloudSignIn::SignIn(const std::string& serverCode) {
  return _calls.Answer<CloudUser>("CloudSignIn.SignIn", {}, [serverCode](const std::string& text) {
    if (!serverCode.starts_with(CodeStart)) throw std::runtime_error("The code is not valid");
    const std::string player = serverCode.substr(CodeStart.size());
    return CloudUser{text.empty() ? "cloud-" + player : text, player};
  });
}

}  // namespace Engine

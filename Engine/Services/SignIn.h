#pragma once

#include <string>

#include "Engine/Core/Future.h"

namespace Engine {

// The device's own sign-in for games.
class GamesSignIn {
 public:
  // Everybody has this account while there is only a stand-in for the sign-in, so it is nobody's. Saves and
  // orders still name it when a real one comes in an update.
  static constexpr const char* StandInAccount = "local-player";

  virtual ~GamesSignIn() = default;

  virtual void Activate() = 0;
  // Silently, or by asking the player, who may take another account or cancel. Gives the id of the player.
  virtual Future<std::string> Authenticate(bool isSilent) = 0;
  // A secret by which a server knows the player; may be empty. It must never be written anywhere.
  virtual Future<std::string> RequestServerCode() = 0;
};

struct CloudUser {
  std::string Id;
  std::string DisplayName;
};

// The sign-in at the place where saves are kept. The game signs in once. Whoever keeps the saves lets a
// session run out, so this renews it by itself, also for `CloudFiles`.
class CloudSignIn {
 public:
  virtual ~CloudSignIn() = default;

  virtual Future<CloudUser> SignIn(const std::string& serverCode) = 0;
};

}  // namespace Engine

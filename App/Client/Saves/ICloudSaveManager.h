#pragma once

#include <string>

#include "App/Common/Services/ManagerFactory.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// The player's way to a save that is kept elsewhere and follows him to other devices. LoggedInEvent and
// LoggedOutEvent tell of changes.
class ICloudSaveManager {
 public:
  virtual ~ICloudSaveManager() = default;

  virtual bool IsLoggedIn() const = 0;
  // The player's id at the last sign-in; may be empty.
  virtual const std::string& UserId() const = 0;
  // The account that the save on this device belongs to; empty before the first sign-in.
  virtual std::string SaveOwner() const = 0;
  // The game rests until the sign-in is over, and may go on with another save.
  virtual void Login() = 0;
  virtual void Logout() = 0;

  // To be called for each new world of the client.
  virtual void SetWorld(Engine::World& world) = 0;
};

// Where the client finds the manager. A test may have none.
struct CloudSaveAccess final : Common::IManager {
  ICloudSaveManager* Manager = nullptr;
};

}  // namespace Varnholt::Client

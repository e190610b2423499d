#pragma once

#include <string>

#include "Engine/Core/Future.h"

namespace Engine {

// What the services of the mobile back end share.
class BackEnd {
 public:
  virtual ~BackEnd() = default;

  // Whether the device has all that they need. The error is the status, in words.
  virtual Future<Done> CheckAvailability() = 0;
};

enum class OnlineServicesState { Uninitialized = 0, Initializing = 1, Initialized = 2 };

// The core of the online services, for those that need one.
class OnlineServices {
 public:
  virtual ~OnlineServices() = default;

  virtual OnlineServicesState State() const = 0;
  virtual Future<Done> Start(const std::string& environment) = 0;
};

// Tells whether the internet can be reached.
class Reachability {
 public:
  virtual ~Reachability() = default;

  // Fails when the address does not answer well within ten seconds.
  virtual Future<Done> Request(const std::string& address) = 0;
};

}  // namespace Engine

#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class Application;
class SocialNetwork;
}  // namespace Engine

namespace Varnholt::Client {

// Tells the social network each time that the player comes to the game, so that it knows whom its
// advertisements have brought.
class SocialNetworkReports final : public Common::IManager {
 public:
  // The application must outlive it.
  void Init(Engine::Application& application);

 private:
  void Report() const;

  Engine::SocialNetwork* _service = nullptr;
  Engine::Subscription _pauses;
};

}  // namespace Varnholt::Client

#pragma once

#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Shows the dialogues of the design data when the server or a scene asks for them, and tells both when the
// player has heard one out. Monsters leave the hero alone while he talks.
class DialogManager final : public Common::IManager {
 public:
  void SetWorld(Engine::World& world);

  // Nothing happens when there is no such dialogue.
  void ShowDialog(const std::string& dialogId);

 private:
  void OnFinishDialog(const std::string& dialogId);

  Engine::Subscription _requests;
};

}  // namespace Varnholt::Client

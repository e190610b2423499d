#pragma once

#include "App/Client/Lockables/LockableObjectView.h"

namespace Varnholt::Client {

// A cave, a gate or a boat that takes the hero away. Once it is open, he sees where he has to go.
class TeleportView : public LockableObjectView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity teleport) override;

 protected:
  void ShowLockState(bool isUnlocked) override;

 private:
  Engine::Ref<Engine::SceneObject> _interactionArea;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Workshops/WorkshopView.h"

namespace Engine {
class Animator;
}

namespace Varnholt::Client {

// A workbench, whose doors are closed for as long as it works on a tool.
class WorkbenchView final : public WorkshopView {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorkingChanged(bool isWorking) override;
  // Called by the clips of the doors.
  void OnDoorsClosed();
  void OnStartOpeningDoors();

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::SceneObject> _closedVfx;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Effects/EngineFlames.h"
#include "App/Client/Lockables/LockableObjectView.h"

namespace Varnholt::Client {

// A rocket that stands ready once it is paid for, until a scene lets it lift off.
class LockableObjectRocketView final : public LockableObjectView {
 public:
  static const Engine::Record& Description();

  // Its flames burn for so many seconds.
  void StartTakingOff(double seconds) { _flames.Burn(*_vfxsParent, _vfxs, seconds); }

 private:
  Engine::Ref<Engine::SceneObject> _vfxsParent;
  std::vector<Engine::Ref<Engine::SceneObject>> _vfxs;

  EngineFlames _flames;
};

}  // namespace Varnholt::Client

#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// A component of the interface that stays for the whole run and shows each map in turn, like the panels of
// the HUD. UIManager finds it in the scene.
class IUIView {
 public:
  virtual void SetWorld(Engine::World& world) = 0;
  // Called when the world is about to end.
  virtual void Reset() = 0;

 protected:
  ~IUIView() = default;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Windows/UILayer.h"
#include "Engine/Ecs/World.h"
#include "KW/WindowsManager/Window.h"

namespace Varnholt::Client {

// What all windows of the game derive from. Its prefab contains the prefab `Window`, is called like the class
// and needs no registration:
//
//   class TraderWindow final : public WindowWith<TraderWindowData> {
//    public:
//     static const Engine::Record& Description();
//
//    private:
//     void OnOpened() override;   // shows what GetData() says and the services of GetWorld() know
//     Engine::Ref<Engine::Button> _buy;
//   };
//   DESCRIBE_COMPONENT_WITH(TraderWindow, .Inherits<WindowBase>(), _buy);
//
//   windows.Open<TraderWindow>({.Trader = id});
class WindowBase : public KW::Window {
 public:
  static const Engine::Record& Description();

  virtual UILayer Layer() const { return UILayer::Window; }
  // Whether the hero and the monsters leave each other alone while the window is open.
  virtual bool KeepsHeroBusy() const { return false; }

 protected:
  // Null before the first map and between two maps.
  Engine::World* GetWorld() const { return _world.Get(); }

 private:
  friend class WindowsManager;

  Engine::Ref<Engine::World> _world;
};

// A window that is told something when it opens.
template <class T>
class WindowWith : public WindowBase {
 public:
  using Data = T;

  // What the window was opened with last.
  const T& GetData() const { return _data; }

 private:
  friend class WindowsManager;

  T _data;
};

}  // namespace Varnholt::Client

#pragma once

#include <concepts>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Assets;
class Prefab;
}  // namespace Engine

namespace Varnholt::Client {

// Opens and closes all windows. There is one of each class, made from its prefab on first use. The window
// that was opened last lies on top of its layer, and only that one takes touches there.
class WindowsManager {
 public:
  // A subscriber may find out more from the window itself:
  //
  //   if (auto* info = dynamic_cast<GearInfoPopup*>(window)) Follow(info->GetData());
  Engine::Signal<WindowBase*> Opened{"Window opened"}, Closed{"Window closed"};

  // Windows come to lie below the root.
  void Init(Engine::SceneObject& root, Engine::Assets& assets);
  // How long each window takes to appear and to disappear, in seconds. Windows that were opened before keep
  // their pace.
  void SetTimes(float appearing, float disappearing) {
    _appearTime = appearing;
    _disappearTime = disappearing;
  }
  // Null while there is no world.
  void SetWorld(Engine::World* world) { _world = world; }

  // Opens the window of this class, anew if it is open already.
  template <std::derived_from<WindowBase> T>
  T& Open() {
    T& window = Take<T>();
    Open(window);
    return window;
  }
  template <std::derived_from<WindowBase> T>
  T& Open(typename T::Data data) {
    T& window = Take<T>();
    window._data = std::move(data);
    Open(window);
    return window;
  }
  // Opens the window of this prefab.
  void Open(const Engine::Prefab& window);

  // The lowest open window of this class. Null when there is none.
  template <class T>
  T* Find() const {
    for (const Engine::Ref<WindowBase>& window : _open) {
      if (T* const found = dynamic_cast<T*>(window.Get())) return found;
    }
    return nullptr;
  }
  template <class T>
  bool IsOpened() const {
    return Find<T>() != nullptr;
  }
  template <class T>
  void Close() {
    if (T* const window = Find<T>()) window->Close();
  }
  void CloseAll(KW::Window::Leaving leaving);
  size_t OpenedCount() const { return _open.size(); }
  // The window that was opened last. Null when none is open.
  const WindowBase* Latest() const { return _open.empty() ? nullptr : _open.back().Get(); }

  // Leaves the world: its windows are gone at once.
  void Reset();

 private:
  struct Instance {
    Engine::Ref<WindowBase> Window;
    Engine::Subscription Closing;
  };

  // Gives the one window of its class, closed if it was open.
  template <class T>
  T& Take() {
    return static_cast<T&>(Take(typeid(T)));
  }
  WindowBase& Take(const std::type_info& type);
  void Open(WindowBase& window);
  void OnClosed(WindowBase& window);
  void Arrange();

  Engine::Ref<Engine::SceneObject> _root;
  Engine::Assets* _assets = nullptr;
  float _appearTime = 0.3f, _disappearTime = 0.3f;
  Engine::Ref<Engine::World> _world;
  std::unordered_map<std::type_index, Instance> _instances;
  // The open windows, in the order in which they were opened.
  std::vector<Engine::Ref<WindowBase>> _open;
};

}  // namespace Varnholt::Client

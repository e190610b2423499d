#pragma once

#include <typeindex>
#include <unordered_map>

#include "App/Client/Ui/IUIView.h"
#include "App/Client/Windows/WindowsManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

class SceneObjectsRegistry;

// Why the player cannot touch anything but windows: the hero comes or goes, or a scene is played.
enum class TouchLock { Respawn = 1, Scene = 2 };

// The interface as a whole: the windows, and the views that stay.
class UIManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  WindowsManager Windows;

  void Init(const SceneObjectsRegistry& sceneObjects, Engine::Assets& assets);
  void SetWorld(Engine::World& world);
  void Reset() override;

  // Touches are locked while any of the reasons is on.
  void LockTouches(bool on, TouchLock reason = TouchLock::Respawn);

  // The one view of a class, for example the panel of the HUD that a reward flies to. Null when there is
  // none. Once found it is known, so this may be asked in each frame.
  template <class T>
  T* Find() const {
    Engine::Ref<Engine::Component>& known = _known[typeid(T)];
    if (!known && _root) known = _root->FindInTree<T>();
    return static_cast<T*>(known.Get());
  }

 private:
  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<Engine::SceneObject> _lockPanel;
  int _touchLocks = 0;
  mutable std::unordered_map<std::type_index, Engine::Ref<Engine::Component>> _known;
};

}  // namespace Varnholt::Client

#pragma once

#include "App/Client/Ui/IUIView.h"
#include "App/Client/Windows/WindowsManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

class SceneObjectsRegistry;

// The interface as a whole: the windows, and the views that stay.
class UIManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  WindowsManager Windows;

  void Init(const SceneObjectsRegistry& sceneObjects, Engine::Assets& assets);
  void SetWorld(Engine::World& world);
  void Reset() override;

  // While it is on, the player cannot touch anything but windows.
  void LockTouches(bool on);

  // The one view of a class, for example the panel of the HUD that a reward flies to. Null when there is
  // none.
  template <class T>
  T* Find() const {
    return _root ? _root->FindInTree<T>() : nullptr;
  }

 private:
  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<Engine::SceneObject> _lockPanel;
};

}  // namespace Varnholt::Client

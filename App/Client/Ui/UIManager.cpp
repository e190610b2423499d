#include "App/Client/Ui/UIManager.h"

#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "Engine/Core/Log.h"

namespace Varnholt::Client {

void UIManager::Init(const SceneObjectsRegistry& sceneObjects, Engine::Assets& assets) {
  _root = sceneObjects.Object();
  _lockPanel = sceneObjects.LockPanel;
  Windows.Init(*sceneObjects.Windows, assets);
}

void UIManager::LockTouches(bool on, TouchLock reason) {
  const int bit = static_cast<int>(reason);
  _touchLocks = on ? _touchLocks | bit : _touchLocks & ~bit;
  if (_lockPanel) _lockPanel->SetActive(_touchLocks != 0);
}

void UIManager::SetWorld(Engine::World& world) {
  Windows.SetWorld(&world);
  if (!_root) return;
  _root->VisitTree<IUIView>(
      [&](IUIView& view) { Engine::Guard("UIManager", [&] { view.SetWorld(world); }); });
}

void UIManager::Reset() {
  Windows.Reset();
  if (!_root) return;
  _root->VisitTree<IUIView>([](IUIView& view) { Engine::Guard("UIManager", [&] { view.Reset(); }); });
}

}  // namespace Varnholt::Client

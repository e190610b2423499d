#include "App/Client/Windows/WindowsManager.h"

#include <algorithm>
#include <map>

#include "Engine/Assets/Assets.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Records/Record.h"
#include "Engine/Scene/Prefab.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using Common::EngineLoggerUtils;

DESCRIBE_WITH(WindowBase, .Inherits<KW::Window>());

void WindowsManager::Init(Engine::SceneObject& root, Engine::Assets& assets) {
  _root = root;
  _assets = &assets;
}

WindowBase& WindowsManager::Take(const std::type_info& type) {
  Instance& instance = _instances[type];
  if (!instance.Window) {
    const std::string name = Engine::ShortTypeName(type);
    WindowBase* const window = _assets->Get<Engine::Prefab>(name)->Instantiate(*_root).Find<WindowBase>();
    if (!window || typeid(*window) != type) throw std::logic_error(name + " is not the window of its prefab");
    window->Object().SetActive(false);
    window->Object().Find<KW::WindowFrame>()->SetTimes(_appearTime, _disappearTime);
    // The manager is the first to hear of a closed window: all others find it gone from the stack.
    instance = {window, window->Closed.Subscribe([this, window] { OnClosed(*window); })};
  }
  instance.Window->Close(KW::Window::Leaving::AtOnce);
  return *instance.Window;
}

void WindowsManager::Open(const Engine::Prefab& prefab) {
  const WindowBase* const window = prefab.Find<WindowBase>();
  if (!window) throw std::logic_error(prefab.Template().Name() + " is not a window");
  Open(Take(typeid(*window)));
}

void WindowsManager::Open(WindowBase& window) {
  window._world = _world;
  _open.push_back(window);
  Arrange();
  EngineLoggerUtils::Info("WindowManager", "Open window/popup {}", window.Object().Name());
  window.Open();
  Opened.Publish(&window);
}

void WindowsManager::OnClosed(WindowBase& window) {
  EngineLoggerUtils::Info("WindowManager", "Close window/popup {}", window.Object().Name());
  std::erase(_open, &window);
  Arrange();
  Closed.Publish(&window);
}

void WindowsManager::Arrange() {
  std::map<UILayer, std::vector<WindowBase*>> layers;
  for (const Engine::Ref<WindowBase>& window : _open) layers[window->Layer()].push_back(window.Get());
  for (const auto& [layer, windows] : layers) {
    for (size_t i = 0; i < windows.size(); ++i) {
      windows[i]->SetSortingOrder(static_cast<int>(layer) + static_cast<int>(i));
      windows[i]->SetInteractable(i + 1 == windows.size());
    }
  }
  // The lowest window has darkened the world already, so those above it darken little.
  for (const Engine::Ref<WindowBase>& window : _open) {
    window->SetDarkness(window == _open.front() ? 1 : 0.4f);
  }
}

void WindowsManager::CloseAll(KW::Window::Leaving leaving) {
  for (const Engine::Ref<WindowBase>& window : std::vector(_open)) {
    if (window) window->Close(leaving);
  }
}

void WindowsManager::Reset() {
  _world = nullptr;
  // The end of one window may open another.
  while (!_open.empty()) {
    const Engine::Ref<WindowBase> window = _open.front();
    _open.erase(_open.begin());
    if (window) window->Close(KW::Window::Leaving::AtOnce);
  }
}

}  // namespace Varnholt::Client

#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <string>

namespace Engine {
class Prefab;
class SceneObject;
}  // namespace Engine

namespace KW {

class DebugConsoleContainer;
class DebugConsoleModule;
class DebugContainerHandler;

// Fills the debug console. Containers give a handler for what is in them, rows give back the one that they
// were added to. The console closes when a button is pressed or a switch turned.
class DebugElementsHandler {
 public:
  using Action = std::function<void()>;
  using TextAction = std::function<void(const std::string& text)>;
  using SwitchAction = std::function<void(bool isOn)>;
  using ReadText = std::function<std::string()>;

  DebugElementsHandler(DebugConsoleModule& module, DebugConsoleContainer& container)
      : _module(module), _container(container) {}

  // Pages that are added to tabs are shown one at a time.
  DebugElementsHandler AddTabs(bool closeButton = false) const;
  DebugElementsHandler AddPage(const std::string& name = "") const;
  DebugContainerHandler AddPanelVertical(const std::string& name = "") const;
  DebugContainerHandler AddPanelHorizontal(const std::string& name = "") const;
  // Without a size, the cells are as large as usual.
  DebugContainerHandler AddPanelGrid(const std::string& name = "", const glm::ivec2& cellSize = {0, 0}) const;

  DebugElementsHandler AddButton(const std::string& name, Action action) const;
  DebugElementsHandler AddInputButton(const std::string& name, TextAction action,
                                      const std::string& defaultValue = "", bool closeOnHit = true) const;
  // Off at first, unless `read` tells how it is each time that it comes into view.
  DebugElementsHandler AddToggle(const std::string& name, SwitchAction action,
                                 std::function<bool()> read = {}) const;
  DebugElementsHandler AddCopy(const std::string& name, ReadText read) const;
  DebugElementsHandler AddInfo(const std::string& text) const;
  DebugElementsHandler AddInfo(ReadText read) const;

 protected:
  DebugConsoleContainer& Container() const { return _container; }

 private:
  template <class T>
  T& Add(const Engine::Prefab& prefab, const std::string& label) const;

  DebugConsoleModule& _module;
  DebugConsoleContainer& _container;
};

// Fills a panel, which may be folded away below its name.
class DebugContainerHandler final : public DebugElementsHandler {
 public:
  using DebugElementsHandler::DebugElementsHandler;

  DebugContainerHandler SetFoldable(std::function<void(bool isShown)> onShownChanged = {}) const;
  DebugContainerHandler SetFolded(bool isFolded) const;
};

}  // namespace KW

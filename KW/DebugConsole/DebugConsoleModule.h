#pragma once

#include <memory>
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Scene/Component.h"
#include "KW/DebugConsole/DebugConstructor.h"
#include "KW/DebugConsole/ToggleHandlers.h"

namespace KW {

// A console of buttons and values for those who make the game. It is hidden until a gesture opens it, and
// stands in the prefab DebugConsole, which also names what its rows look like.
//
//   console.SetToggleHandlers(std::move(gestures));
//   const DebugElementsHandler tabs = console.GetHandler().AddTabs();
//   tabs.AddPage("Hero").AddPanelVertical("health").AddButton("Heal", [] { Heal(); });
class DebugConsoleModule final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Adds rows and containers at the top level of the console.
  DebugElementsHandler GetHandler();
  // The gestures replace those before. Without any, nobody can open the console any more.
  void SetToggleHandlers(std::vector<std::unique_ptr<ToggleHandler>> handlers);
  // Pages that are prefabs of their own go to the first tabs.
  void TryAddCustomPages();

  bool IsShown() const;
  void Show();
  void Hide();
  void ToggleShow();

 private:
  friend class DebugElementsHandler;

  void OnFrame() override;

  Engine::Ref<DebugConsoleContainer> _canvas;
  Engine::AssetRef<Engine::Prefab> _page, _tabPanel;
  Engine::AssetRef<Engine::Prefab> _verticalPanel, _horizontalPanel, _gridPanel;
  Engine::AssetRef<Engine::Prefab> _button, _inputButton, _toggleButton, _info, _copy;
  std::vector<Engine::AssetRef<Engine::Prefab>> _customPages;

  std::vector<std::unique_ptr<ToggleHandler>> _toggleHandlers;
  Engine::Subscriptions _toggles;
};

}  // namespace KW

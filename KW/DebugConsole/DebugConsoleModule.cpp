#include "KW/DebugConsole/DebugConsoleModule.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "KW/DebugConsole/DebugConsoleContainers.h"

namespace KW {

DESCRIBE_COMPONENT(DebugConsoleModule, _canvas, _page, _tabPanel, _verticalPanel, _horizontalPanel,
                   _gridPanel, _button, _inputButton, _toggleButton, _info, _copy, _customPages);

DebugElementsHandler DebugConsoleModule::GetHandler() {
  return {*this, *_canvas};
}

void DebugConsoleModule::SetToggleHandlers(std::vector<std::unique_ptr<ToggleHandler>> handlers) {
  _toggles = {};
  for (const std::unique_ptr<ToggleHandler>& handler : handlers) {
    _toggles += handler->OnToggled.Subscribe([this] { ToggleShow(); });
  }
  _toggleHandlers = std::move(handlers);
}

void DebugConsoleModule::TryAddCustomPages() {
  auto* const tabs = _canvas->Object().FindInTree<DebugConsoleTabPanel>();
  if (!tabs) return;
  for (const Engine::AssetRef<Engine::Prefab>& page : _customPages) {
    tabs->AddTab(*page->Instantiate(tabs->Content()).Find<DebugConsoleContainer>());
  }
}

bool DebugConsoleModule::IsShown() const {
  return _canvas->Object().IsActive();
}

void DebugConsoleModule::Show() {
  _canvas->Object().SetActive(true);
}

void DebugConsoleModule::Hide() {
  _canvas->Object().SetActive(false);
}

void DebugConsoleModule::ToggleShow() {
  _canvas->Object().SetActive(!IsShown());
}

void DebugConsoleModule::OnFrame() {
  for (const std::unique_ptr<ToggleHandler>& handler : _toggleHandlers) handler->Update();
}

}  // namespace KW

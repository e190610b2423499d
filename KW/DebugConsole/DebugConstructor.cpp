#include "KW/DebugConsole/DebugConstructor.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/LayoutGroup.h"
#include "KW/DebugConsole/DebugConsoleContainers.h"
#include "KW/DebugConsole/DebugConsoleElements.h"
#include "KW/DebugConsole/DebugConsoleModule.h"

namespace KW {
namespace {

// Even when the action fails, the console makes way for the game, where its faults may be seen.
template <class... Args>
std::function<void(Args...)> AndHide(DebugConsoleModule& module, std::function<void(Args...)> action) {
  return [&module, action = std::move(action)](Args... args) {
    Engine::Guard("Debug console", [&] { action(args...); });
    module.Hide();
  };
}

// The name by which scripts find a row: what is written on it, without the signs of a path.
std::string NameOf(std::string label) {
  std::replace(label.begin(), label.end(), '/', ' ');
  return label.substr(0, label.find_last_not_of(' ') + 1);
}

}  // namespace

template <class T>
T& DebugElementsHandler::Add(const Engine::Prefab& prefab, const std::string& label) const {
  Engine::SceneObject& object = prefab.Instantiate(_container.Content());
  if (!label.empty()) object.SetName(NameOf(label));
  T& added = *object.Find<T>();
  added.SetLabel(label);
  return added;
}

DebugElementsHandler DebugElementsHandler::AddTabs(bool closeButton) const {
  auto& tabs = Add<DebugConsoleTabPanel>(*_module._tabPanel, "");
  tabs.SetCloseAction(closeButton ? [&module = _module] { module.Hide(); } : Action());
  return {_module, tabs};
}

DebugElementsHandler DebugElementsHandler::AddPage(const std::string& name) const {
  auto& page = Add<DebugConsoleContainer>(*_module._page, name);
  if (auto* const tabs = dynamic_cast<DebugConsoleTabPanel*>(&_container)) tabs->AddTab(page);
  return {_module, page};
}

DebugContainerHandler DebugElementsHandler::AddPanelVertical(const std::string& name) const {
  return {_module, Add<DebugConsoleContainer>(*_module._verticalPanel, name)};
}

DebugContainerHandler DebugElementsHandler::AddPanelHorizontal(const std::string& name) const {
  return {_module, Add<DebugConsoleContainer>(*_module._horizontalPanel, name)};
}

DebugContainerHandler DebugElementsHandler::AddPanelGrid(const std::string& name,
                                                         const glm::ivec2& cellSize) const {
  auto& panel = Add<DebugConsoleContainer>(*_module._gridPanel, name);
  if (cellSize.x >= 1 && cellSize.y >= 1) panel.Content().Find<Engine::GridGroup>()->SetCellSize(cellSize);
  return {_module, panel};
}

DebugElementsHandler DebugElementsHandler::AddButton(const std::string& name, Action action) const {
  Add<DebugConsoleButton>(*_module._button, name).SetAction(AndHide(_module, std::move(action)));
  return *this;
}

DebugElementsHandler DebugElementsHandler::AddInputButton(const std::string& name, TextAction action,
                                                          const std::string& defaultValue,
                                                          bool closeOnHit) const {
  auto& input = Add<DebugConsoleInputButton>(*_module._inputButton, name);
  input.SetAction(closeOnHit ? AndHide(_module, std::move(action)) : std::move(action));
  input.SetInputField(defaultValue);
  return *this;
}

DebugElementsHandler DebugElementsHandler::AddToggle(const std::string& name, SwitchAction action,
                                                     std::function<bool()> read) const {
  auto& toggle = Add<DebugConsoleToggleButton>(*_module._toggleButton, name);
  toggle.SetAction(AndHide(_module, std::move(action)));
  toggle.SetFunc(std::move(read));
  return *this;
}

DebugElementsHandler DebugElementsHandler::AddCopy(const std::string& name, ReadText read) const {
  Add<DebugConsoleCopy>(*_module._copy, name).SetFunc(std::move(read));
  return *this;
}

DebugElementsHandler DebugElementsHandler::AddInfo(const std::string& text) const {
  Add<DebugConsoleInfo>(*_module._info, text);
  return *this;
}

DebugElementsHandler DebugElementsHandler::AddInfo(ReadText read) const {
  Add<DebugConsoleInfo>(*_module._info, "").SetFunc(std::move(read));
  return *this;
}

DebugContainerHandler DebugContainerHandler::SetFoldable(std::function<void(bool)> onShownChanged) const {
  Container().SetFoldable(std::move(onShownChanged));
  return *this;
}

DebugContainerHandler DebugContainerHandler::SetFolded(bool isFolded) const {
  Container().SetFolded(isFolded);
  return *this;
}

}  // namespace KW

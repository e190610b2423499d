#include "KW/DebugConsole/DebugConsoleContainers.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "KW/DebugConsole/DebugConsoleElements.h"

namespace KW {

DESCRIBE_COMPONENT_WITH(DebugConsoleContainer, .Optional("_label").Optional("_headerButton"), _content,
                        _label, _headerButton, _labelText);
DESCRIBE_COMPONENT_WITH(DebugConsoleTabPanel, .Inherits<DebugConsoleContainer>(), _buttons, _closeButton,
                        _buttonPrefab);

void DebugConsoleContainer::SetLabel(const std::string& text) {
  _labelText = text;
  ShowLabel();
}

void DebugConsoleContainer::ShowLabel() {
  if (!_label) return;
  const char* const sign = !_isFoldable ? "" : _isShown ? "-" : "+";
  _label->SetText(sign + _labelText);
  if (_headerButton) _headerButton->Object().SetActive(!_labelText.empty());
}

void DebugConsoleContainer::OnCreated() {
  if (!_headerButton) return;
  _headerClicks = _headerButton->Clicked.Subscribe([this] {
    if (_isFoldable) SetFolded(_isShown);
  });
}

void DebugConsoleContainer::SetFoldable(ShownChanged onShownChanged) {
  _isFoldable = true;
  _onShownChanged = std::move(onShownChanged);
  ShowLabel();
}

void DebugConsoleContainer::SetFolded(bool isFolded) {
  _isFoldable = true;
  _isShown = !isFolded;
  _content->SetActive(_isShown);
  ShowLabel();
  if (_onShownChanged) _onShownChanged(_isShown);
}

void DebugConsoleTabPanel::SetCloseAction(std::function<void()> action) {
  _closeButton->Object().SetActive(action != nullptr);
  if (action) _closeClicks = _closeButton->Clicked.Subscribe(std::move(action));
}

void DebugConsoleTabPanel::AddTab(DebugConsoleContainer& page) {
  DebugConsoleButton& button = *_buttonPrefab->Instantiate(*_buttons).Find<DebugConsoleButton>();
  button.Object().SetName(page.Object().Name());
  button.SetLabel(page.Label());
  button.SetAction([this, &page] { ActivateTab(page); });
  _tabs.push_back({&button, &page});
  ActivateTab(*_tabs.front().Page);
}

void DebugConsoleTabPanel::ActivateTab(const DebugConsoleContainer& page) {
  for (const Tab& tab : _tabs) {
    tab.Page->Object().SetActive(tab.Page == &page);
    tab.Button->SetFocused(tab.Page == &page);
  }
}

}  // namespace KW

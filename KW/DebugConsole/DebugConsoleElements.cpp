#include "KW/DebugConsole/DebugConsoleElements.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"

namespace KW {

DESCRIBE(DebugConsoleElement, _label);
DESCRIBE_COMPONENT_WITH(DebugConsoleButton, .Inherits<DebugConsoleElement>().Optional("_focusElement"),
                        _button, _focusElement);
DESCRIBE_COMPONENT_WITH(DebugConsoleInputButton, .Inherits<DebugConsoleElement>(), _button, _inputField);
DESCRIBE_COMPONENT_WITH(DebugConsoleToggleButton, .Inherits<DebugConsoleElement>(), _button,
                        _toggleIndicator);
DESCRIBE_COMPONENT_WITH(DebugConsoleInfo, .Inherits<DebugConsoleElement>());
DESCRIBE_COMPONENT_WITH(DebugConsoleCopy, .Inherits<DebugConsoleElement>(), _text, _button);

void DebugConsoleElement::SetLabel(const std::string& text) {
  _label->SetText(text);
}

void DebugConsoleButton::SetAction(std::function<void()> action) {
  _clicks = _button->Clicked.Subscribe(std::move(action));
}

void DebugConsoleButton::SetFocused(bool isFocused) {
  if (_focusElement) _focusElement->SetActive(isFocused);
}

void DebugConsoleInputButton::SetAction(std::function<void(const std::string&)> action) {
  _clicks =
      _button->Clicked.Subscribe([this, action = std::move(action)] { action(_inputField->GetText()); });
}

void DebugConsoleInputButton::SetInputField(const std::string& text) {
  _inputField->SetText(text);
}

void DebugConsoleToggleButton::SetAction(std::function<void(bool)> action) {
  _clicks = _button->Clicked.Subscribe([this, action = std::move(action)] {
    SetState(!_state);
    action(_state);
  });
}

void DebugConsoleToggleButton::SetFunc(std::function<bool()> read) {
  _read = std::move(read);
  if (IsActive()) OnEnabled();
}

void DebugConsoleToggleButton::SetState(bool isOn) {
  _state = isOn;
  _toggleIndicator->SetActive(isOn);
}

void DebugConsoleToggleButton::OnEnabled() {
  if (_read) SetState(_read());
}

void DebugConsoleInfo::SetFunc(std::function<std::string()> read) {
  _read = std::move(read);
  if (IsActive()) OnEnabled();
}

void DebugConsoleInfo::OnEnabled() {
  if (_read) SetLabel(_read());
}

void DebugConsoleCopy::OnCreated() {
  _clicks = _button->Clicked.Subscribe(
      [this] { Engine::Application::Current().GetClipboard().SetText(_text->GetText()); });
}

void DebugConsoleCopy::OnEnabled() {
  _text->SetText(_read ? _read() : "");
}

}  // namespace KW

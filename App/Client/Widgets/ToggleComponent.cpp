#include "App/Client/Widgets/ToggleComponent.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Button.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(ToggleComponent, _button, _enabledView, _disabledView);

void ToggleComponent::OnCreated() {
  _clicks = _button->Clicked.Subscribe([this] {
    Show(!_isEnabled);
    if (_onToggle) _onToggle(_isEnabled);
  });
}

void ToggleComponent::SetData(bool isEnabled, std::function<void(bool)> onToggle) {
  _onToggle = std::move(onToggle);
  Show(isEnabled);
}

void ToggleComponent::Show(bool isEnabled) {
  _isEnabled = isEnabled;
  _enabledView->SetActive(isEnabled);
  _disabledView->SetActive(!isEnabled);
}

}  // namespace Varnholt::Client

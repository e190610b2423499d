#include "App/Client/Inventory/ToolRequirementView.h"

#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ToolRequirementView, _icon, _amount, _availableColor, _unavailableColor);

void ToolRequirementView::SetData(ItemType item, const std::string& amount, bool isAvailable) {
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(item));
  _amount->SetText(amount);
  _amount->SetColor(isAvailable ? _availableColor : _unavailableColor);
}

}  // namespace Varnholt::Client

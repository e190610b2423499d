/*
 * Shows the icon and amount of one requirement, and colours the amount by whether the owned number
 * reaches it. SetData comes first, as the other calls work on the item and amount it keeps.
 * CompareAndColor also needs SetStyle before it, and the style must live on, since only its
 * address is held.
 */
#include "App/Client/Widgets/ContractRequirementView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ContractRequirementView, _requiredAmountText, _icon);

void ContractRequirementView::SetData(const ItemAmountSerializable& requirement) {
  _item = requirement.ItemType;
  _requiredAmount = requirement.Amount;
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(requirement.ItemType));
  _requiredAmountText->SetText(std::to_string(requirement.Amount));
}

// Changes only the text: _requiredAmount stays that of one contract, and CompareAndColor goes on
// judging by it. With 250 required, one contract shows "x250", while ten pass 2500 to the
// formatter.
void ContractRequirementView::SetContracts(int count) {
  // A level is not used up.
  if (_item == ItemType::HeroLevel) return;
  // Of a single contract, the player wants to know how much he lacks.
  const std::string amount = count == 1 ? std::to_string(_requiredAmount)
                                        : ValueShowFormatUtil::FormatValue(_requiredAmount * count);
  _requiredAmountText->SetText("x" + amount);
}

ContractRequirementState ContractRequirementView::CompareAndColor(int owned) {
  const ContractRequirementState state =
      owned < _requiredAmount ? ContractRequirementState::NotSatisfied : ContractRequirementState::Satisfied;
  // A state that the style lacks leaves the colour as it was.
  if (const auto color = _style->find(state); color != _style->end())
    _requiredAmountText->SetColor(color->second);
  return state;
}

}  // namespace Varnholt::Client

#include "App/Client/Skins/SkinBonusesSummaryPopups.h"

#include "App/Client/Widgets/CellList.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(SkinBonusElementView, _icon, _text);
DESCRIBE_COMPONENT_WITH(SkinBonusesSummaryInfoPopup, .Inherits<WindowBase>(), _bonuses);
DESCRIBE_COMPONENT_WITH(SkinBonusesSummaryNonePopup, .Inherits<WindowBase>());

void SkinBonusElementView::SetData(const SkinBonusData& bonus) {
  _icon->SetSprite(bonus.Icon);
  _text->SetText(bonus.Text);
}

void SkinBonusesSummaryInfoPopup::OnOpened() {
  _bonuses->Show<SkinBonusElementView>(
      GetData(), [](SkinBonusElementView& view, const SkinBonusData& bonus) { view.SetData(bonus); });
}

}  // namespace Varnholt::Client

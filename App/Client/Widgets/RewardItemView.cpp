#include "App/Client/Widgets/RewardItemView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RewardItemView, _icon, _text);

void RewardItemView::SetData(const ItemAmount& reward) {
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType));
  _text->SetText("x" + ValueShowFormatUtil::FormatValue(reward.Amount));
}

}  // namespace Varnholt::Client

#include "App/Client/Widgets/RewardItemView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Items/RewardItem.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemAmount.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RewardItemView, _icon, _text);

void RewardItemView::SetData(const ItemAmount& reward) {
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount));
  _text->SetText(HasCount(reward.ItemType) ? "x" + ValueShowFormatUtil::FormatValue(reward.Amount) : "");
}

}  // namespace Varnholt::Client

#include "App/Client/Subscription/SubscriptionRewardCell.h"

#include <algorithm>

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Items/RewardItem.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(SubscriptionRewardCell, _icon, _amount, _checkmark);

void SubscriptionRewardCell::SetData(const ItemAmountSerializable& reward, int days) {
  _reward = ToRewardItem(reward);
  _reward.Amount *= std::max(days, 1);
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount));
  _amount->SetText(ValueShowFormatUtil::FormatValue(_reward.Amount));
  _checkmark->SetActive(days == 0);
}

}  // namespace Varnholt::Client

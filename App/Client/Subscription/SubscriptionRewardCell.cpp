/*
 * Fills reward cells for a number of days, which ShowRewardCells passes unchanged to each cell,
 * and works out which first-time rewards are still to come.
 */
#include "App/Client/Subscription/SubscriptionRewardCell.h"

#include <algorithm>

#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Items/RewardItem.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(SubscriptionRewardCell, _icon, _amount, _checkmark);

void SubscriptionRewardCell::SetData(const ItemAmountSerializable& reward, int days) {
  _reward = ToRewardItem(reward);
  // Only rewards with a count grow with the days: 50 a day for 7 days gives 350. Zero days is
  // raised to 1, or a taken reward would show an amount of 0.
  if (HasCount(_reward.ItemType)) _reward.Amount *= std::max(days, 1);
  ShowPicture(*_icon, _reward);
  _amount->SetText(FormatCount(_reward));
  _checkmark->SetActive(days == 0);
}

void ShowRewardCells(CellList& cells, const ItemAmounts& rewards, int days) {
  cells.Show<SubscriptionRewardCell>(
      ShownRewards(rewards),
      [days](SubscriptionRewardCell& cell, const auto& reward) { cell.SetData(reward, days); });
}

ItemAmounts GetFirstRewards(Engine::World& world) {
  // SubscriptionWindow hides its block of first rewards when this list is empty.
  if (world.Single<C_SubscriptionInfo>().FirstTimeBonusApplied) return {};
  return ShownRewards(world, world.Single<C_SubscriptionConfig>().SubscriptionConfig->FirstTimeRewards);
}

}  // namespace Varnholt::Client

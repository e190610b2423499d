#include "App/Client/Raids/RaidRewardGrid.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Raids/RaidRewards.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RaidRewardCell, _content, _icon, _mainValueText, _bonusValueBlock, _bonusedValueText);

namespace {

constexpr size_t Row = 3, MostCells = 2 * Row;

}  // namespace

void RaidRewardCell::SetData(const ItemAmountSerializable* reward) {
  _content->SetActive(reward);
  _bonusValueBlock->SetActive(false);
  if (!reward) return;
  const ItemAmount item = ToRewardItem(*reward);
  ShowPicture(*_icon, item);
  _mainValueText->SetText(FormatCount(item));
}

void RaidRewardCell::SetAndEnableBonusData(int bonusValue) {
  _bonusValueBlock->SetActive(true);
  _bonusedValueText->SetText(ValueShowFormatUtil::FormatValue(bonusValue));
}

void ShowRaidRewards(Engine::World& world, CellList& cells, const ItemAmounts& all) {
  const ItemAmounts rewards = ShownRewards(world, all);
  std::vector<const ItemAmountSerializable*> places(rewards.size() <= Row ? rewards.size() : MostCells);
  for (size_t i = 0; i < std::min(rewards.size(), places.size()); ++i) places[i] = &rewards[i];
  cells.Show<RaidRewardCell>(places, [](RaidRewardCell& cell, const auto* reward) { cell.SetData(reward); });
}

void ShowIncreasedRaidRewards(CellList& cells, const ItemAmounts& all, int percents) {
  const ItemAmounts rewards = ShownRewards(all);
  for (size_t i = 0; i < std::min(rewards.size(), MostCells); ++i) {
    if (!HasCount(rewards[i].ItemType)) continue;
    cells.At<RaidRewardCell>(i).SetAndEnableBonusData(
        IncreaseRaidReward(rewards[i].ToItemAmount(), percents).Amount);
  }
}

}  // namespace Varnholt::Client

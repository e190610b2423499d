/*
 * Sorts what the hero has into what a new start keeps and what it takes, and requests that start
 * once he has confirmed it. The kept types come from the config; the lost ones are the counted
 * items that the config doesn't name. The amounts are read once, when the window opens. The enter
 * button only opens a question, and it is the answer to it that closes this window and sends the
 * request.
 */
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/RewardItemView.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// All that the hero has by the count, what was bought first.
std::vector<ItemType> CountedItems() {
  // A copy of the cached list, so that the additions below don't end up in the cache. The order
  // built here is the order in which the lost items are shown.
  std::vector<ItemType> items = StaticCaches::CurrencyItems;
  items.insert(items.end(), {ItemType::RiftShard, ItemType::Fuel});
  items.insert(items.end(), StaticCaches::ResourceItems.begin(), StaticCaches::ResourceItems.end());
  return items;
}

}  // namespace

DESCRIBE_COMPONENT_WITH(TimeRiftInfoWindow, .Inherits<WindowBase>(), _keptItems, _lostItems, _cancelButton,
                        _enterButton);

void TimeRiftInfoWindow::OnOpened() {
  // The buttons are connected even without a world, so the window can still be closed.
  if (GetWorld()) ShowItems();
  Subscriptions += _cancelButton->Clicked.Subscribe([this] { Close(); });
  Subscriptions += _enterButton->Clicked.Subscribe([this] { AskForRestart(); });
}

void TimeRiftInfoWindow::ShowItems() {
  const Inventory& inventory = GetHeroInventory(*GetWorld());
  const std::vector<ItemType>& kept = ManagerFactory::Get<ConfigManager>()
                                          .GetGameConfig()
                                          .FeaturesConfig.TimeRiftConfig.SavableStackableItems;
  const auto& settings = ManagerFactory::Get<SettingsManager>();
  // Both lists go through this, so items that the hero has none of, or that the settings hide, are
  // left out of either.
  const auto show = [&](CellList& list, const std::vector<ItemType>& types, const auto& isShown) {
    std::vector<ItemAmount> items;
    for (const ItemType type : types) {
      const int amount = inventory.GetItemAmount(type);
      if (amount > 0 && isShown(type) && settings.IsShown(type)) items.push_back({type, amount});
    }
    list.Show<RewardItemView>(items,
                              [](RewardItemView& view, const ItemAmount& item) { view.SetData(item); });
  };
  show(*_keptItems, kept, [](ItemType) { return true; });
  // The exact opposite of the kept list, so no type stands in both. If the config keeps fuel, for
  // example, fuel is skipped here although CountedItems names it.
  show(*_lostItems, CountedItems(), [&](ItemType type) { return !StaticCaches::IsItem(kept, type); });
}

void TimeRiftInfoWindow::AskForRestart() {
  ManagerFactory::Get<UIManager>().Windows.Open<ConfirmationPopup>(
      ConfirmationPopup::Question(WhileOpen([this] {
        Close();
        ManagerFactory::Get<ClientGameManager>().RequestPrepareToTimeRift();
      })));
}

}  // namespace Varnholt::Client

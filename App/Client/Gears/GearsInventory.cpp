#include "App/Client/Gears/GearsInventory.h"

#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Widgets/CellList.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(GearsInventory, _cells, _itemsInRowCount, _minRowCount, _showsNotifications);

void GearsInventory::Show(const std::vector<GearSlotData>& gears) {
  _gearCount = gears.size();
  _clicks.Clear();
  std::vector<const GearSlotData*> cells(CountCells());
  for (size_t i = 0; i < gears.size(); ++i) cells[i] = &gears[i];
  _cells->Show<GearInventorySlot>(cells, [this](GearInventorySlot& cell, const GearSlotData* gear) {
    if (!gear) return cell.SetData();
    cell.SetData(gear->Gear, {.IsNotification = _showsNotifications && gear->CanBeMerged});
    _clicks += cell.Clicked.Subscribe([this, &cell](const Common::EquippedGear&) { Clicked.Publish(&cell); });
  });
}

size_t GearsInventory::CountCells() const {
  const int count = static_cast<int>(_gearCount);
  const int rows = std::max(_minRowCount, (count - 1) / _itemsInRowCount + 2);
  return static_cast<size_t>(rows * _itemsInRowCount);
}

std::vector<GearInventorySlot*> GearsInventory::GetItems(const Common::EquippedGear& gear) const {
  std::vector<GearInventorySlot*> found;
  for (size_t i = 0; i < _gearCount; ++i) {
    GearInventorySlot& cell = _cells->At<GearInventorySlot>(i);
    if (cell.Gear() == gear) found.push_back(&cell);
  }
  return found;
}

void GearsInventory::UncheckAll() {
  for (size_t i = 0; i < _gearCount; ++i) _cells->At<GearInventorySlot>(i).SetChecked(false);
}

}  // namespace Varnholt::Client

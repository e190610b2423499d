#pragma once

#include <vector>

#include "App/Client/Gears/GearList.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class CellList;
class GearInventorySlot;

// The hero's gear, row by row. There is always room for more.
class GearsInventory final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Tells which cell was pressed.
  Engine::Signal<GearInventorySlot*> Clicked{"Gears"};

  void Show(const std::vector<GearSlotData>& gears);
  // The cells that show such a piece, in the order in which they are seen.
  std::vector<GearInventorySlot*> GetItems(const Common::EquippedGear& gear) const;
  void UncheckAll();

 private:
  size_t CountCells() const;

  Engine::Ref<CellList> _cells;
  int _itemsInRowCount = 5;
  int _minRowCount = 4;
  // Whether the cells tell what can be merged.
  bool _showsNotifications = false;

  size_t _gearCount = 0;
  Engine::Subscriptions _clicks;
};

}  // namespace Varnholt::Client

#include "App/Client/Hud/CurrencyPanel.h"

#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(CurrencyPanel, _currency, _counter);

void CurrencyPanel::SetWorld(Engine::World& world) {
  _inventory = &GetHeroInventory(world);
  _counter->SetupView(_currency, ManagerFactory::Get<SettingsManager>().GetIconByItemType(_currency),
                      _inventory->GetItemAmount(_currency));
  _changes = _inventory->OnItemChange.Subscribe([this](ItemType type, int) {
    if (type == _currency) ShowBalance();
  });
}

void CurrencyPanel::Reset() {
  _changes = {};
  _inventory = nullptr;
}

void CurrencyPanel::SetAutomaticUpdateValue(bool isOn) {
  _automaticUpdateLockCounter += isOn ? -1 : 1;
  ShowBalance();
}

void CurrencyPanel::ShowBalance() {
  if (_inventory && _automaticUpdateLockCounter == 0) {
    _counter->SetValue(_inventory->GetItemAmount(_currency));
  }
}

void CurrencyPanel::SetValue(int value) {
  if (_automaticUpdateLockCounter != 0) _counter->SetValue(value);
}

void CurrencyPanel::AddValue(int value) {
  SetValue(_counter->LastValue() + value);
}

}  // namespace Varnholt::Client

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
  _world = world;
  Inventory& hero = GetHeroInventory(world);
  _counter->SetupView(_currency, ManagerFactory::Get<SettingsManager>().GetIconByItemType(_currency),
                      hero.GetItemAmount(_currency));
  _changes = hero.OnItemChange.Subscribe([this](ItemType type, int) {
    if (type == _currency) ShowBalance();
  });
}

void CurrencyPanel::Reset() {
  _changes = {};
  _world = nullptr;
}

void CurrencyPanel::SetAutomaticUpdateValue(bool isOn) {
  _automaticUpdateLockCounter += isOn ? -1 : 1;
  ShowBalance();
}

void CurrencyPanel::ShowBalance() {
  // Where the game ends while bought items fly, they arrive after the world has gone.
  if (_world && _automaticUpdateLockCounter == 0) {
    _counter->SetValue(GetHeroInventory(*_world).GetItemAmount(_currency));
  }
}

void CurrencyPanel::SetValue(int value) {
  if (_automaticUpdateLockCounter != 0) _counter->SetValue(value);
}

void CurrencyPanel::AddValue(int value) {
  SetValue(_counter->LastValue() + value);
}

}  // namespace Varnholt::Client

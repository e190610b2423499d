#include "App/Client/RateUs/RateUsManager.h"

#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/RateUs/TokenTrigger.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

const std::vector<std::string>& TriggerTokens() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().RateUsConfig.TriggerTokens;
}

}  // namespace

void RateUsManager::SetWorld(Engine::World& world) {
  Reset();
  _world = world;
  for (const std::string& token : TriggerTokens()) {
    _triggers += TokenTrigger(GetHeroInventory(world), token, TriggerFires::Once, [this] { Ask(); });
  }
}

void RateUsManager::Reset() {
  _triggers = {};
  _world = nullptr;
}

void RateUsManager::Ask() {
  // The end of the story asks, too, but not in a game that never does.
  if (TriggerTokens().empty()) return;
  const int done = TokenRegistry::GetIntToken(RateUsConfig::DoneToken);
  if (!_world || GetHeroInventory(*_world).HasDataItem(ItemType::Token, done)) return;
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (!windows.IsOpened<RateUsPopup>()) windows.Open<RateUsPopup>();
}

}  // namespace Varnholt::Client

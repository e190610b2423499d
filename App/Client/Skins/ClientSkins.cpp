#include "App/Client/Skins/ClientSkins.h"

#include <algorithm>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientSkins final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientSkins::Add);
    On(&S_ClientSkins::Select);
    On(&S_ClientSkins::Remove);
  }

  void Add(const PurchasedSkinNetworkMessage& message) {
    std::vector<int>& owned = Skins().Ids;
    if (std::find(owned.begin(), owned.end(), message.Id) != owned.end())
      return EngineLoggerUtils::Error("Client skin", "Adding duplicate skin after purchase {}", message.Id);
    owned.push_back(message.Id);
    GetHeroInventory(GetWorld()).AddItem(ItemType::Skin, message.Id);
    Announce();
    RemoveSkinPlatforms(GetWorld(), message.Id);
  }

  void Select(const SelectedSkinNetworkMessage& message) {
    Skins().SelectedId = message.Id;
    Announce();
  }

  void Remove(const RemovedSkinNetworkMessage& message) {
    GetHeroInventory(GetWorld()).RemoveItem(ItemType::Skin, message.Id);
    if (std::erase(Skins().Ids, message.Id) > 0) Announce();
  }

  C_Skins& Skins() { return GetWorld().Single<C_Skins>(); }
  void Announce() { Service<ChangesManager>().AppendChanges<C_Skins>(GetWorld().SingleEntity<C_Skins>()); }
};

}  // namespace

void AddClientSkins(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientSkins>(world);
}

}  // namespace Varnholt::Client

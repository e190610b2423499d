#include "App/Client/Inventory/InventorySync.h"

#include <tuple>

#include "App/Common/Components/Hero.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

void Take(Inventory& inventory, const SetInventoryValueNetworkMessage& message) {
  inventory.SetItemAmount(message.ItemType, message.Amount);
}
void Take(Inventory& inventory, const SetInventoryTieredStackableItemNetworkMessage& message) {
  inventory.SetItemAmount(message.ItemType, message.Amount, message.Tier);
}
void Take(Inventory& inventory, const SetInventoryItemTiersNetworkMessage& message) {
  inventory.SetItemTiers(message.ItemType, message.Tiers);
}
void Take(Inventory& inventory, const SetInventoryDataItemNetworkMessage& message) {
  inventory.SetDataItems(message.ItemType, message.Datas);
}

// Applies the server's changes, one kind of item after the other, whatever came first: who hears of a new
// tool finds its price already paid.
class S_ClientTransaction final : public Engine::System {
  template <class... T>
  using Inboxes = std::tuple<std::vector<Borrowed<T>>...>;

  void OnCreate() override {
    std::apply([this](auto&... inbox) { (Fill(inbox), ...); }, _inboxes);
  }
  template <class T>
  void Fill(std::vector<Borrowed<T>>& inbox) {
    _subscriptions += ServicesOf(GetWorld())
                          .Get<AMessageDispatcher>()
                          ->template Subscribe<T>([&inbox](const Borrowed<T>& m) { inbox.push_back(m); });
  }

  void OnUpdate() override {
    std::apply([this](auto&... inbox) { (Apply(inbox), ...); }, _inboxes);
  }
  template <class T>
  void Apply(std::vector<Borrowed<T>>& inbox) {
    for (const Borrowed<T>& message : std::exchange(inbox, {})) {
      const Engine::Entity owner = ServicesOf(GetWorld()).Get<EntityRegistry>()->GetEntity(message->EntityId);
      if (const C_Inventory* const held = GetWorld().Get<C_Inventory>(owner)) {
        Take(*held->Inventory, *message);
      } else {
        EngineLoggerUtils::Error(Name(), "{} cannot hold {}", message->EntityId,
                                 Engine::EnumName(message->ItemType));
      }
    }
  }

  Inboxes<SetInventoryValueNetworkMessage, SetInventoryTieredStackableItemNetworkMessage,
          SetInventoryItemTiersNetworkMessage, SetInventoryDataItemNetworkMessage>
      _inboxes;
  Engine::Subscriptions _subscriptions;
};

}  // namespace

void AddInventorySync(Engine::World& world) {
  AddSystems<PreLogicGroup, S_ClientTransaction>(world);
}

}  // namespace Varnholt::Client

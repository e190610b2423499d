/*
 * Moves items from one entity's inventory to another's, either at once or through a queue that
 * ApplyTransactions works off. Both ways end in ApplyTransactionImmediate, which checks the two
 * sides, changes them, informs the client, publishes an event and saves. CanTake, Take and Sell
 * are built on top of it for the hero's payments, and use CountSpare to look ahead through the
 * queue. SetWorld has to run before anything but queueing, since it fills the pointers that the
 * other methods use.
 */
#include "App/Server/Transactions/ServerTransactionManager.h"

#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

constexpr std::string_view Tag = "ServerTransactionManager";

// Null when the entity has no inventory component, or when the component holds no inventory.
Inventory* InventoryOf(Engine::World& world, Engine::Entity entity) {
  const C_Inventory* const held = world.Get<C_Inventory>(entity);
  return held ? held->Inventory.get() : nullptr;
}

// Data tells two items apart only in the TieredStackable class. For the other classes an equal
// type is enough.
bool IsSameItem(const ItemAmount& one, const ItemAmount& other) {
  return one.ItemType == other.ItemType &&
         (one.Data == other.Data || ItemClassOf(one.ItemType) != ItemClass::TieredStackable);
}

int CountOf(const Inventory& inventory, const ItemAmount& item) {
  return ItemClassOf(item.ItemType) == ItemClass::TieredStackable
             ? inventory.GetTieredStackableItemAmount(item.ItemType, item.Data)
             : inventory.GetItemAmount(item.ItemType);
}

struct Check {
  bool CanApply;
  std::string Comment;
};

Check CheckTarget(const Inventory* target) {
  return target ? Check{true, "OK"} : Check{false, "Inventory is null"};
}

// A god inventory can give any amount, so for it, as for a missing one, the check for existence
// decides alone.
Check CheckSource(const Inventory* source, const ItemAmount& item) {
  if (!source || source->IsGodInventory()) return CheckTarget(source);
  if (source->HasItemAmount(item)) return {true, "source has amount"};
  return {false, fmt::format("source has not enough resources -- {}/{}", source->GetItemAmount(item.ItemType),
                             item.Amount)};
}

}  // namespace

std::string Transaction::ToString() const {
  // For tiered items the Amount field holds the tier, not a count, so the text labels it that way.
  const bool isTier = ItemClassOf(ItemAmount.ItemType) == ItemClass::Tiered;
  return fmt::format("[Type={}, {}{}, sourceId={}, targetId={}]", Engine::EnumName(ItemAmount.ItemType),
                     isTier ? "tier=" : "amount=", ItemAmount.Amount, SourceEntityId, TargetEntityId);
}

void ServerTransactionManager::SetWorld(Engine::World& world) {
  const DiContext& services = ServicesOf(world);
  _world = &world;
  _entityRegistry = &services.Need<EntityRegistry>();
  _adapter = &services.Need<IServerAdapter>();
  _events = &services.Need<EventManager>();
  _storage = &services.Need<IStorageManager>();
  // A request from the client is only queued, so it is checked when its turn comes and not when it
  // arrives.
  _requests = services.Need<ServerMessageDispatcher>().Subscribe<TransactionRequestNetworkMessage>(
      [this](const Borrowed<TransactionRequestNetworkMessage>& request) {
        AddTransaction({request->ItemAmount, request->SourceEntityId, request->TargetEntityId});
      });
}

void ServerTransactionManager::ApplyTransactions() {
  // Transactions that subscribers add meanwhile wait for the next time.
  for (size_t count = _newTransactions.size(); count > 0 && !_newTransactions.empty(); --count) {
    // Copied before it is popped, since a reference to the front would dangle. Popping first also
    // means that CountSpare no longer counts this transaction as waiting while its effects are
    // carried out.
    const Transaction next = _newTransactions.front();
    _newTransactions.pop_front();
    ApplyTransactionImmediate(next);
  }
}

bool ServerTransactionManager::ApplyTransactionImmediate(const Transaction& transaction,
                                                         bool isSourceInOtherMap) {
  const auto& [item, sourceId, targetId] = transaction;
  const Engine::Entity source = _entityRegistry->GetEntity(sourceId);
  const Engine::Entity target = _entityRegistry->GetEntity(targetId);
  // Without both entities there is nothing to change or save, so this leaves before the checks
  // below.
  if (!source || !target) {
    EngineLoggerUtils::Error(Tag, "Transaction was not applied -- entity '{} {}' is null. {}",
                             source ? "target" : "source", source ? targetId : sourceId,
                             transaction.ToString());
    return false;
  }

  Inventory* const giver = InventoryOf(*_world, source);
  Inventory* const receiver = InventoryOf(*_world, target);
  const Check sourceCheck = CheckSource(giver, item);
  const Check targetCheck = CheckTarget(receiver);
  // Both sides are checked before either is touched. Otherwise an item could be taken from the
  // giver and reach nobody.
  const bool canApply = sourceCheck.CanApply && targetCheck.CanApply;
  if (canApply) {
    // God inventories stay as they are on either side: they neither run out nor fill up.
    if (!giver->IsGodInventory()) giver->RemoveItem(item);
    if (!receiver->IsGodInventory()) receiver->AddItem(item);
    // The messages carry the state after the change, so they must follow RemoveItem and AddItem.
    if (!isSourceInOtherMap) SendUpdateInventory(source, item);
    SendUpdateInventory(target, item);
    _events->Publish(GetResourceEvent{sourceId, targetId, item});
  } else if (!_world->Has<C_UnlockerTag>(target)) {  // on a platform the hero simply runs out
    EngineLoggerUtils::Error(Tag, "Transaction '{}' can`t be applied. (Source=[{}-/-{}], target=[{}-/-{}])",
                             transaction.ToString(), _world->NameOf(source), sourceCheck.Comment,
                             _world->NameOf(target), targetCheck.Comment);
  }
  _storage->SaveData(source);
  _storage->SaveData(target);
  return canApply;
}

// How much of the item the hero has left when all waiting transactions are settled, counted at the lowest
// moment.
int ServerTransactionManager::CountSpare(const ItemAmount& item) const {
  // Plays the queue through in its order. If the hero owns 10 and a cost of 8 and then a gain of 5
  // are waiting, owned goes 10, 2, 7 and the result is 2: spending more now would make the waiting
  // cost fail.
  int owned = CountOf(GetHeroInventory(*_world), item);
  int spare = owned;
  for (const Transaction& waiting : _newTransactions) {
    if (!IsSameItem(waiting.ItemAmount, item)) continue;
    const int amount = waiting.ItemAmount.Amount;
    // A gain raises what later costs in the queue can draw on, but it does not raise spare, which
    // starts at the present amount and can only fall.
    if (waiting.TargetEntityId == EntityRegistry::HeroEntityId) owned += amount;
    // A transaction that the hero cannot pay will change nothing.
    if (waiting.SourceEntityId == EntityRegistry::HeroEntityId && owned >= amount) owned -= amount;
    spare = std::min(spare, owned);
  }
  return spare;
}

bool ServerTransactionManager::CanTake(const std::vector<ItemAmount>& prices) const {
  return std::all_of(prices.begin(), prices.end(), [&](const ItemAmount& price) {
    // The same item may stand in the list more than once. Prices of 3 and 4 of one item are each
    // compared with the sum of 7, so that the hero cannot pay both with the same 4.
    int sum = 0;
    for (const ItemAmount& other : prices) sum += IsSameItem(other, price) ? other.Amount : 0;
    return price.ItemType != ItemType::None && CountSpare(price) >= sum;
  });
}

bool ServerTransactionManager::Take(const std::vector<ItemAmount>& prices, int receiverId) {
  // The whole list is checked before the first price is taken, which is what makes the payment all
  // or nothing.
  if (!CanTake(prices)) return false;
  // The hero can pay all prices, so only a missing receiver could still refuse one, and then already the
  // first.
  return std::all_of(prices.begin(), prices.end(), [&](const ItemAmount& price) {
    // A price of 0 counts as paid without a transaction, so it causes no message, event or save.
    return price.Amount == 0 || ApplyTransactionImmediate({price, EntityRegistry::HeroEntityId, receiverId});
  });
}

bool ServerTransactionManager::Sell(const ItemAmount& goods, const ItemAmount& price) {
  // The order matters: when the payment fails, the goods are not handed out. Both steps happen at
  // once, without the queue.
  return Take({price}) && ApplyTransactionImmediate(Transaction::Gain(goods));
}

// The whole new state, so that the client never has to add up.
void ServerTransactionManager::SendUpdateInventory(Engine::Entity entity, const ItemAmount& changed) {
  // The inventory is not checked for null here. The caller gets this far only after both sides
  // have passed their checks.
  const Inventory& inventory = *InventoryOf(*_world, entity);
  if (inventory.IsGodInventory()) return;
  const int id = _world->At<C_EntityId>(entity).EntityId;
  const ItemType type = changed.ItemType;
  // A missing list is sent as an empty one, which tells the client that nothing of this type is
  // left.
  const auto listOrNone = [](const std::vector<int>* list) { return list ? *list : std::vector<int>{}; };
  // Each class of item is stored in its own way and so has its own message: a list of tiers, a
  // list of data items, an amount for one Data value, or a plain amount.
  switch (ItemClassOf(type)) {
    case ItemClass::Tiered:
      _adapter->ServerSendMessage(
          SetInventoryItemTiersNetworkMessage{id, type, listOrNone(inventory.GetTiersForItem(type))});
      break;
    case ItemClass::Data:
      _adapter->ServerSendMessage(
          SetInventoryDataItemNetworkMessage{id, type, listOrNone(inventory.GetDataItems(type))});
      break;
    case ItemClass::TieredStackable:
      _adapter->ServerSendMessage(SetInventoryTieredStackableItemNetworkMessage{
          id, type, changed.Data, inventory.GetTieredStackableItemAmount(type, changed.Data)});
      break;
    case ItemClass::Stackable:
      _adapter->ServerSendMessage(SetInventoryValueNetworkMessage{id, type, inventory.GetItemAmount(type)});
      break;
  }
}

// The pointers to the world and its services stay set. Requests are heard again only after another
// SetWorld.
void ServerTransactionManager::Reset() {
  _requests = {};
  _newTransactions.clear();
}

}  // namespace Varnholt::Server

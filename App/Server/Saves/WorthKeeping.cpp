#include "App/Server/Saves/WorthKeeping.h"

#include <algorithm>
#include <tuple>

#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

template <class T>
using Rule = bool (*)(const T& before, const T& now);

template <class T>
std::pair<T, T> Read(const RecordChange& change) {
  std::pair<T, T> records;
  Engine::DocumentStore::Read(change.Before.Parse(), records.first);
  Engine::DocumentStore::Read(change.Now.Parse(), records.second);
  return records;
}

template <class T>
bool Follows(const RecordChange& change, Rule<T> rule) {
  return change.Now.Collection == CollectionOf(T::Description()) && std::apply(rule, Read<T>(change));
}

template <class T>
bool IsOpened(const T& before, const T& now) {
  return now.IsUnlocked && !before.IsUnlocked;
}
template <>
bool IsOpened(const ChestSerializable& before, const ChestSerializable& now) {
  return (now.IsDissolved && !before.IsDissolved) || now.CooldownStartTime > before.CooldownStartTime;
}

// Whether `more` has more of an item that counts.
bool HasMore(const InventorySerializable& more, const InventorySerializable& less,
             bool (*counts)(ItemType type)) {
  return std::ranges::any_of(more.StackableItems, [&](const auto& item) {
    return item.v > less.GetStackableItemBy(item.k) && counts(item.k);
  });
}
bool Everything(ItemType) {
  return true;
}

bool IsPaid(const UnlockerSerializable& before, const UnlockerSerializable& now) {
  return HasMore(now.Inventory, before.Inventory, Everything);
}

bool HasSpent(const HeroSerializable& before, const HeroSerializable& now) {
  return HasMore(before.Inventory, now.Inventory, Everything);
}

// Fuel comes back each day, and resources are gathered and made while nobody looks, but for keys and tokens.
bool IsTreasure(ItemType type) {
  using namespace StaticCaches;
  return type != ItemType::Fuel && (!IsItem(ResourceItems, type) || IsItem(ChestKeysItems, type) ||
                                    IsItem(DoubleGatherExceptionsItems, type));
}

bool HasMoreTreasure(const HeroSerializable& before, const HeroSerializable& now) {
  return HasMore(now.Inventory, before.Inventory, IsTreasure);
}

bool HasNewTool(const HeroSerializable& before, const HeroSerializable& now) {
  const auto list = [](const HeroSerializable& hero) {
    return Engine::ToJsonText(InventorySerializable{.TieredItems = hero.Inventory.TieredItems},
                              Engine::JsonForm::Document);
  };
  return list(before) != list(now);
}

bool HasNewGearOrToken(const HeroSerializable& before, const HeroSerializable& now) {
  const auto list = [](const HeroSerializable& hero) {
    InventorySerializable inventory = hero.Inventory;
    inventory.StackableItems.clear();
    inventory.TieredItems.clear();
    // Old saves may name something twice. A start forgets that.
    for (auto& [type, values] : inventory.DataItems) {
      std::ranges::sort(values);
      values.erase(std::unique(values.begin(), values.end()), values.end());
    }
    return Engine::ToJsonText(inventory, Engine::JsonForm::Document);
  };
  return list(before) != list(now);
}

// Everybody has the first.
bool HasNewOutfit(const SkinsSerializable& before, const SkinsSerializable& now) {
  return now.Skins.size() > std::max<size_t>(before.Skins.size(), 1);
}

// The reward waits from now on.
bool HasWon(const RaidsSerializable& before, const RaidsSerializable& now) {
  return before.DueRewards.empty() && !now.DueRewards.empty();
}

template <class T>
bool HasDelivered(const T& before, const T& now) {
  return before.CurrentContractStartTime.IsSet() &&
         now.CurrentContractStartTime != before.CurrentContractStartTime;
}

bool IsDeed(const RecordChange& change) {
  return Follows<HeroSerializable>(change, HasSpent) || Follows<UnlockerSerializable>(change, IsPaid) ||
         Follows<HexSerializable>(change, IsOpened) || Follows<TeleportSerializable>(change, IsOpened) ||
         Follows<LockableObjectSerializable>(change, IsOpened) ||
         Follows<ChestSerializable>(change, IsOpened) || Follows<RaidsSerializable>(change, HasWon);
}

bool IsPurchase(const RecordChange& change) {
  return change.Now.Collection == CollectionOf(PurchasesSerializable::Description());
}

template <class T>
bool IsAny(const std::vector<RecordChange>& changes, Rule<T> rule) {
  return std::ranges::any_of(changes, [&](const RecordChange& change) { return Follows<T>(change, rule); });
}

}  // namespace

bool IsWorthKeeping(const std::vector<RecordChange>& changes) {
  if (std::ranges::any_of(changes, IsDeed)) return true;
  // What he pays for with money comes along with either save.
  if (std::ranges::any_of(changes, IsPurchase)) return false;
  // What was ordered earlier may come at any time: coins from a trader, tools from a workbench.
  return IsAny<SkinsSerializable>(changes, HasNewOutfit) ||
         IsAny<HeroSerializable>(changes, HasNewGearOrToken) ||
         (IsAny<HeroSerializable>(changes, HasMoreTreasure) &&
          !IsAny<ContractProviderSerializable>(changes, HasDelivered)) ||
         (IsAny<HeroSerializable>(changes, HasNewTool) &&
          !IsAny<WorkbenchSerializable>(changes, HasDelivered));
}

int CountGathered(const std::vector<RecordChange>& changes) {
  // What he buys comes along with either save, and a saw goes on in both.
  if (std::ranges::any_of(changes, IsPurchase) || IsAny<ConverterSerializable>(changes, HasDelivered))
    return 0;
  // Each change is compared with the save, so the newest one tells all.
  const auto hero = std::find_if(changes.rbegin(), changes.rend(), [](const RecordChange& change) {
    return change.Now.Collection == CollectionOf(HeroSerializable::Description());
  });
  if (hero == changes.rend()) return 0;
  const auto [before, now] = Read<HeroSerializable>(*hero);
  int count = 0;
  for (const auto& item : now.Inventory.StackableItems) {
    const int known = std::max(0, before.Inventory.GetStackableItemBy(item.k));
    if (item.v > known && StaticCaches::IsItem(StaticCaches::ResourceItems, item.k))
      count += std::min(item.v - known, MuchPlay);
  }
  return count;
}

}  // namespace Varnholt::Server

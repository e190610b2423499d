#include "App/Game/CloudSaves/CloudSaveChoice.h"

#include "App/Common/Saves/FeatureSaves.h"
#include "App/Server/Saves/MendedValues.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Saves/WorthKeeping.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentStore.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using Common::HeroSerializable;
using Common::InventorySerializable;
using Common::PlayerSerializable;
using Common::QuestSerializable;
using Common::TimeRiftSerializable;

const Engine::DocumentMatches ActiveQuest = {{"IsActiveQuest", true}};

enum class Relation { Same, RemoteIsLater, LocalIsLater, BothWentOn };

Relation Relate(const SaveSummary& remote, const SaveSummary& local) {
  const bool isRemoteLater = !local.Contains(remote), isLocalLater = !remote.Contains(local);
  if (isRemoteLater && isLocalLater) {
    if (!local.IsMissedIn(remote)) return Relation::RemoteIsLater;
    return remote.IsMissedIn(local) ? Relation::BothWentOn : Relation::LocalIsLater;
  }
  if (isRemoteLater) return Relation::RemoteIsLater;
  return isLocalLater ? Relation::LocalIsLater : Relation::Same;
}

bool HaveHistory(const SaveSummary& save, const SaveSummary& other) {
  return !save.History.empty() && !other.History.empty();
}

// Whether the player has done nothing in the save that he would miss in the other one, but for what waits for
// him and what his hero has gathered.
bool IsIdle(const SaveSummary& save, const SaveSummary& other) {
  return save.IdleSince && (save.IdleSince->k.empty() || Server::Contains(other.History, {*save.IdleSince}));
}

// Whether the reward of a quest waits that the player has not won in the other save.
bool HasOwnReward(const SaveSummary& save, const SaveSummary& other) {
  const std::string& quest = save.Quest.QuestLocator.Key;
  const bool waitsInBoth = other.Quest.QuestLocator.Key == quest && !other.Quest.DueRewards.empty();
  return !save.Quest.DueRewards.empty() && !waitsInBoth && std::ranges::count(other.Quest.Done, quest) == 0;
}

CloudSaveChoice ChooseForKnownUser(const SaveSummary& remote, const SaveSummary& local) {
  switch (Relate(remote, local)) {
    case Relation::RemoteIsLater: return CloudSaveChoice::TakeRemote;
    case Relation::BothWentOn: return CloudSaveChoice::AskPlayer;
    default: return CloudSaveChoice::KeepLocal;
  }
}

CloudSaveChoice ChooseForNewUser(const SaveSummary& remote, const SaveSummary& local) {
  const Relation relation = Relate(remote, local);
  // No question is needed: nobody would prefer a save that damage has just cost some progress, or one in
  // which nothing was done yet.
  const bool isUnplayed = local.IdleSince && local.IdleSince->k.empty();
  const bool isDamaged = !local.LostAfter.empty() && HaveHistory(remote, local);
  if (relation == Relation::RemoteIsLater && (isUnplayed || isDamaged)) return CloudSaveChoice::TakeRemote;
  switch (relation) {
    case Relation::Same: return CloudSaveChoice::KeepLocal;
    // Saves without a history are compared by date, which tells nothing if they have little to do with each
    // other.
    case Relation::LocalIsLater:
      return HaveHistory(remote, local) ? CloudSaveChoice::KeepLocal : CloudSaveChoice::AskPlayer;
    default: return CloudSaveChoice::AskPlayer;
  }
}

// What the hero owns. Saves up to version 103 list items by name, later ones by number.
InventorySerializable ItemsOf(const Engine::JsonValue& hero) {
  const Engine::JsonValue* const inventory = hero.Find("Inventory");
  const Engine::JsonValue* const items = inventory ? inventory->Find("StackableItems") : nullptr;
  const auto* const amounts = items ? items->As<Engine::JsonValue::Object>() : nullptr;
  if (!amounts) {
    HeroSerializable record;
    Engine::DocumentStore::Read(hero, record);
    return record.Inventory;
  }
  InventorySerializable named;
  for (const auto& [name, amount] : *amounts) {
    if (const std::optional<Common::ItemType> type = Engine::EnumValue<Common::ItemType>(name))
      named.SetStackableItem(*type, static_cast<int>(amount.Number().value_or(0)));
  }
  return named;
}

// The first record of its kind. Its values are mended, because the file may come from anyone.
template <class T>
std::optional<T> FirstOf(Engine::DocumentStore& store, const Engine::Clock& clock) {
  std::optional<Engine::JsonValue> document = store.FirstDocument(Server::CollectionOf(T::Description()));
  if (!document) return std::nullopt;
  Server::MendValues(*document, clock);
  T record;
  Engine::DocumentStore::Read(*document, record);
  return record;
}

std::optional<SaveSummary> Summarize(const std::optional<PlayerSerializable>& player,
                                     const std::optional<TimeRiftSerializable>& timeRift,
                                     const std::optional<Engine::JsonValue>& quest,
                                     const std::optional<Engine::JsonValue>& hero) {
  if (!player || player->ContentVersion <= 0) return std::nullopt;
  // A new journey in place of a lost one.
  if (player->UntoldDamage == Common::SaveDamage::Lost && player->Stretches.empty()) return std::nullopt;
  InventorySerializable items;
  if (hero) items = ItemsOf(*hero);
  QuestSerializable activeQuest;
  if (quest) Engine::DocumentStore::Read(*quest, activeQuest);
  return SaveSummary{.Date = player->SaveDate,
                     .Level = items.GetStackableItemBy(Common::ItemType::HeroLevel),
                     .History = player->Stretches,
                     .ContentVersion = player->ContentVersion,
                     .Account = player->Account,
                     .Journey = 1 + (timeRift ? timeRift->RestartAmount : 0),
                     .Coins = items.GetStackableItemBy(Common::ItemType::HardCurrency),
                     .LacksRecords = player->LacksRecords,
                     .LostAfter = player->LostAfter,
                     .IdleSince = player->IdleSince,
                     .Quest = std::move(activeQuest)};
}

}  // namespace

CloudSaveChoice ChooseSave(CloudUserKind user, const std::optional<SaveSummary>& remote,
                           const std::optional<SaveSummary>& local) {
  switch (user) {
    case CloudUserKind::Other: return remote ? CloudSaveChoice::TakeRemote : CloudSaveChoice::BeginAnew;
    case CloudUserKind::Known:
      if (!remote) return CloudSaveChoice::KeepLocal;
      return local ? ChooseForKnownUser(*remote, *local) : CloudSaveChoice::TakeRemote;
    case CloudUserKind::New:
      if (!remote) return CloudSaveChoice::KeepLocal;
      return local ? ChooseForNewUser(*remote, *local) : CloudSaveChoice::TakeRemote;
  }
  return CloudSaveChoice::AskPlayer;
}

bool SaveSummary::Contains(const SaveSummary& other) const {
  // Old saves can only be compared by date, which does not show what damage has cost them.
  if (!HaveHistory(*this, other)) return !LacksRecords && Date >= other.Date;
  const auto isKnown = [this](const Common::StretchesSerializable& place) {
    return Server::Contains(History, {place});
  };
  return Server::Contains(History, other.History) || std::ranges::any_of(other.LostAfter, isKnown);
}

bool SaveSummary::IsMissedIn(const SaveSummary& other) const {
  if (other.Contains(*this)) return false;
  return !IsIdle(*this, other) || HasOwnReward(*this, other) ||
         Server::CountPlayBeyond(History, other.History) >= Server::MuchPlay;
}

bool SaveSummary::IsBetterThan(const SaveSummary& other) const {
  if (other.Contains(*this)) return Contains(other);
  if (!other.IsMissedIn(*this)) return true;
  if (!IsMissedIn(other)) return false;
  return Server::CountPlayBeyond(History, other.History) > Server::CountPlayBeyond(other.History, History);
}

std::optional<SaveSummary> SummarizeSave(const std::filesystem::path& file, const Engine::Clock& clock) {
  Engine::DocumentStore store(clock);
  store.OpenCopy(file);
  const std::optional<Engine::JsonValue> hero =
      store.FirstDocument(Server::CollectionOf(HeroSerializable::Description()));
  std::optional<SaveSummary> save = Summarize(
      FirstOf<PlayerSerializable>(store, clock), FirstOf<TimeRiftSerializable>(store, clock),
      store.FirstDocument(Server::CollectionOf(QuestSerializable::Description()), ActiveQuest), hero);
  if (save && hero && hero->Find("Inventory")) save->Level = std::max(save->Level, 1);
  return save;
}

std::optional<SaveSummary> SummarizeSave(Server::StorageManager& storage) {
  storage.InitStorage();
  const auto first = [&](const Engine::Record& kind, const Engine::DocumentMatches& matches) {
    const std::vector<Engine::JsonValue> documents = storage.Database().Documents(kind, matches, 1);
    return documents.empty() ? std::nullopt : std::optional(documents.front());
  };
  return Summarize(storage.Find<PlayerSerializable>(), storage.Find<TimeRiftSerializable>(),
                   first(QuestSerializable::Description(), ActiveQuest),
                   first(HeroSerializable::Description(), {}));
}

void PrepareCopy(const std::filesystem::path& file, const std::string& account, bool replacesDamagedSave,
                 const Engine::Clock& clock) {
  const std::string& players = Server::CollectionOf(PlayerSerializable::Description());
  Engine::DocumentStore store(clock);
  store.Open(file);
  Engine::JsonValue player = store.FirstDocument(players).value();
  player["Account"] = account;
  Server::ChangeHistory(player, clock, [&](PlayerSerializable& copy) {
    // What the other device has lost is not told to the player of this one.
    if (!copy.LacksRecords) {
      copy.LostAfter.clear();
      copy.UntoldDamage = Common::SaveDamage::None;
    }
    if (replacesDamagedSave) Server::LoseProgress(copy);
  });
  store.SaveDocument(players, std::move(player));
  store.Close();
}

}  // namespace Varnholt

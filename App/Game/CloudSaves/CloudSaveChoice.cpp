#include "App/Game/CloudSaves/CloudSaveChoice.h"

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/MendedValues.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentStore.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {
namespace {

using Common::HeroSerializable;
using Common::PlayerSerializable;

enum class Relation { Same, RemoteIsLater, LocalIsLater, BothWentOn };

Relation Relate(const SaveSummary& remote, const SaveSummary& local) {
  const bool isRemoteLater = !Server::Contains(local.History, remote.History);
  const bool isLocalLater = !Server::Contains(remote.History, local.History);
  if (isRemoteLater && isLocalLater) return Relation::BothWentOn;
  if (isRemoteLater) return Relation::RemoteIsLater;
  return isLocalLater ? Relation::LocalIsLater : Relation::Same;
}

Relation RelateByDate(const SaveSummary& remote, const SaveSummary& local) {
  if (remote.Date == local.Date) return Relation::Same;
  return remote.Date > local.Date ? Relation::RemoteIsLater : Relation::LocalIsLater;
}

bool HaveHistory(const SaveSummary& remote, const SaveSummary& local) {
  return !remote.History.empty() && !local.History.empty();
}

CloudSaveChoice ChooseForKnownUser(const SaveSummary& remote, const SaveSummary& local) {
  switch (HaveHistory(remote, local) ? Relate(remote, local) : RelateByDate(remote, local)) {
    case Relation::RemoteIsLater: return CloudSaveChoice::TakeRemoteWithPurchases;
    case Relation::BothWentOn: return CloudSaveChoice::AskPlayer;
    default: return CloudSaveChoice::KeepLocalWithPurchases;
  }
}

// A date tells nothing about saves that may have little to do with each other.
CloudSaveChoice ChooseForNewUser(const SaveSummary& remote, const SaveSummary& local) {
  if (!HaveHistory(remote, local))
    return remote.Date == local.Date ? CloudSaveChoice::Nothing : CloudSaveChoice::AskPlayer;
  switch (Relate(remote, local)) {
    case Relation::Same: return CloudSaveChoice::Nothing;
    case Relation::LocalIsLater: return CloudSaveChoice::KeepLocal;
    default: return CloudSaveChoice::AskPlayer;
  }
}

// Saves up to version 103 name items, where later ones number them.
int LevelOf(const std::optional<Engine::JsonValue>& hero) {
  if (!hero) return 0;
  const Engine::JsonValue* const inventory = hero->Find("Inventory");
  const Engine::JsonValue* const items = inventory ? inventory->Find("StackableItems") : nullptr;
  if (items && items->As<Engine::JsonValue::Object>()) {
    const Engine::JsonValue* const level = items->Find("HeroLevel");
    return level ? static_cast<int>(level->Number().value_or(0)) : 0;
  }
  HeroSerializable record;
  Engine::DocumentStore::Read(*hero, record);
  return record.Inventory.GetStackableItemBy(Common::ItemType::HeroLevel);
}

std::optional<SaveSummary> Summarize(const std::optional<PlayerSerializable>& player,
                                     const std::optional<Engine::JsonValue>& hero, int leastLevel) {
  if (!player || player->ContentVersion <= 0) return std::nullopt;
  return SaveSummary{player->SaveDate, std::max(leastLevel, LevelOf(hero)), player->Stretches,
                     player->ContentVersion};
}

// The file may be anyone's.
template <class T>
std::optional<T> FirstOf(Engine::DocumentStore& store, const Engine::Clock& clock) {
  std::optional<Engine::JsonValue> document = store.FirstDocument(Server::CollectionOf(T::Description()));
  if (!document) return std::nullopt;
  Server::MendValues(*document, clock);
  T record;
  Engine::DocumentStore::Read(*document, record);
  return record;
}

}  // namespace

CloudSaveChoice ChooseSave(CloudUserKind user, const std::optional<SaveSummary>& remote,
                           const std::optional<SaveSummary>& local) {
  switch (user) {
    case CloudUserKind::Other:
      if (remote) return CloudSaveChoice::TakeRemote;
      return local ? CloudSaveChoice::BeginAnew : CloudSaveChoice::Nothing;
    case CloudUserKind::Known:
      if (!remote) return CloudSaveChoice::KeepLocal;
      return local ? ChooseForKnownUser(*remote, *local) : CloudSaveChoice::TakeRemote;
    case CloudUserKind::New:
      if (!remote) return CloudSaveChoice::KeepLocal;
      return local ? ChooseForNewUser(*remote, *local) : CloudSaveChoice::TakeRemote;
  }
  return CloudSaveChoice::Nothing;
}

std::optional<SaveSummary> SummarizeSave(const std::filesystem::path& file, const Engine::Clock& clock) {
  Engine::DocumentStore store(clock);
  store.OpenCopy(file);
  return Summarize(FirstOf<PlayerSerializable>(store, clock),
                   store.FirstDocument(Server::CollectionOf(HeroSerializable::Description())), 1);
}

std::optional<SaveSummary> SummarizeSave(Server::StorageManager& storage) {
  storage.InitStorage();
  const std::vector<Engine::JsonValue> heroes =
      storage.Database().Documents(HeroSerializable::Description(), {}, 1);
  return Summarize(storage.Find<PlayerSerializable>(),
                   heroes.empty() ? std::nullopt : std::optional(heroes.front()), 0);
}

}  // namespace Varnholt

#include "App/Game/CloudSaves/CloudSaveChoice.h"

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {
namespace {

using Common::HeroSerializable;
using Common::PlayerSerializable;
using Common::PurchasesSerializable;

// No save of this game comes near it.
constexpr uintmax_t LargestFile = 256 << 20;

int LevelOf(const std::optional<HeroSerializable>& hero) {
  return hero ? hero->Inventory.GetStackableItemBy(Common::ItemType::HeroLevel) : 0;
}

template <class T>
std::optional<T> FirstOf(Engine::DocumentStore& store) {
  return store.First<T>(Server::CollectionOf(T::Description()));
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
      if (!local) return CloudSaveChoice::TakeRemote;
      return remote->Date > local->Date ? CloudSaveChoice::TakeRemoteWithPurchases
                                        : CloudSaveChoice::KeepLocalWithPurchases;
    case CloudUserKind::New:
      if (!remote) return CloudSaveChoice::KeepLocal;
      if (!local) return CloudSaveChoice::TakeRemote;
      return remote->Date == local->Date ? CloudSaveChoice::Nothing : CloudSaveChoice::AskPlayer;
  }
  return CloudSaveChoice::Nothing;
}

std::optional<SaveSummary> SummarizeSave(const std::filesystem::path& file, const Engine::Clock& clock,
                                         int contentVersion) {
  if (std::filesystem::file_size(file) > LargestFile || !Engine::IsDocumentFileSound(file))
    throw Engine::StoreError("The copy of the save cannot be read");
  Engine::DocumentStore store(clock);
  store.OpenCopy(file);
  const std::optional<PlayerSerializable> player = FirstOf<PlayerSerializable>(store);
  if (!player || player->ContentVersion <= 0) return std::nullopt;
  if (player->ContentVersion > contentVersion) {
    Common::EngineLoggerUtils::Warning("RemoteStorageManager", "The copy comes from a newer game: {} > {}",
                                       player->ContentVersion, contentVersion);
  }
  return SaveSummary{player->SaveDate, std::max(1, LevelOf(FirstOf<HeroSerializable>(store)))};
}

std::optional<SaveSummary> SummarizeSave(Server::StorageManager& storage) {
  storage.InitStorage();
  const std::optional<PlayerSerializable> player = storage.Find<PlayerSerializable>();
  if (!player || player->ContentVersion <= 0) return std::nullopt;
  return SaveSummary{player->SaveDate, LevelOf(storage.Find<HeroSerializable>())};
}

void AddMissingPurchases(const std::vector<Common::PurchaseSaveData>& source,
                         std::vector<Common::PurchaseSaveData>& target) {
  for (Common::PurchaseSaveData purchase : source) {
    const bool isThere = std::any_of(target.begin(), target.end(), [&](const auto& other) {
      return other.ProductId == purchase.ProductId;
    });
    if (isThere || purchase.ProductType == Common::ProductType::Consumable) continue;
    purchase.NeedApply = true;
    target.push_back(std::move(purchase));
  }
}

void MergePurchasesIntoFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock) {
  Engine::DocumentStore store(clock);
  store.Open(file);
  auto purchases = FirstOf<PurchasesSerializable>(store).value_or(PurchasesSerializable{});
  AddMissingPurchases(storage.Load<PurchasesSerializable>().Purchases, purchases.Purchases);
  store.Save(Server::CollectionOf(PurchasesSerializable::Description()), purchases);
  store.Close();
}

void MergePurchasesFromFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock) {
  Engine::DocumentStore store(clock);
  store.OpenCopy(file);
  const auto remote = FirstOf<PurchasesSerializable>(store);
  if (!remote) return;
  auto purchases = storage.Load<PurchasesSerializable>();
  AddMissingPurchases(remote->Purchases, purchases.Purchases);
  storage.Save(purchases);
}

}  // namespace Varnholt

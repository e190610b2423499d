#include "App/Game/CloudSaves/PurchaseMerge.h"

#include <set>
#include <string>

#include "App/Common/Saves/ShopSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/Storage/DocumentStore.h"

namespace Varnholt {

using Common::PurchaseSaveData;
using Common::PurchasesSerializable;

namespace {

std::optional<PurchasesSerializable> ReadPurchases(const std::filesystem::path& file,
                                                   const Engine::Clock& clock) {
  Engine::DocumentStore store(clock);
  store.OpenCopy(file);
  return store.First<PurchasesSerializable>(Server::CollectionOf(PurchasesSerializable::Description()));
}

void AddPurchasesToFile(const std::vector<PurchaseSaveData>& source, const std::filesystem::path& file,
                        const Engine::Clock& clock) {
  const std::string& collection = Server::CollectionOf(PurchasesSerializable::Description());
  Engine::DocumentStore store(clock);
  store.Open(file);
  auto purchases = store.First<PurchasesSerializable>(collection).value_or(PurchasesSerializable{});
  AddMissingPurchases(source, purchases.Purchases);
  store.Save(collection, purchases);
  store.Close();
}

}  // namespace

void AddMissingPurchases(const std::vector<PurchaseSaveData>& source, std::vector<PurchaseSaveData>& target) {
  std::set<std::string> payments;
  for (const PurchaseSaveData& purchase : target) {
    payments.insert(purchase.Payments.begin(), purchase.Payments.end());
    payments.insert(purchase.Owed.begin(), purchase.Owed.end());
  }
  for (PurchaseSaveData purchase : source) {
    std::vector<std::string> missing;
    for (const auto* const list : {&purchase.Payments, &purchase.Owed}) {
      std::ranges::copy_if(*list, std::back_inserter(missing),
                           [&](const std::string& payment) { return payments.insert(payment).second; });
    }
    std::erase_if(purchase.WithBonus,
                  [&](const auto& payment) { return !std::ranges::count(missing, payment); });
    const auto known = std::ranges::find(target, purchase.ProductId, &PurchaseSaveData::ProductId);
    if (known != target.end()) {
      known->Owed.insert(known->Owed.end(), missing.begin(), missing.end());
      known->WithBonus.insert(known->WithBonus.end(), purchase.WithBonus.begin(), purchase.WithBonus.end());
    } else if (!missing.empty()) {
      target.push_back({.ProductId = purchase.ProductId,
                        .Owed = std::move(missing),
                        .WithBonus = std::move(purchase.WithBonus),
                        .ProductType = purchase.ProductType});
    } else if (purchase.ProductType != Common::ProductType::Consumable) {
      purchase.NeedApply = true;
      target.push_back(std::move(purchase));
    }
  }
}

void MergePurchasesIntoFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock) {
  AddPurchasesToFile(storage.Load<PurchasesSerializable>().Purchases, file, clock);
}

bool MergePurchasesFromFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock) {
  const auto other = ReadPurchases(file, clock);
  if (!other) return false;
  auto purchases = storage.Load<PurchasesSerializable>();
  const std::vector<PurchaseSaveData> before = purchases.Purchases;
  AddMissingPurchases(other->Purchases, purchases.Purchases);
  if (purchases.Purchases == before) return false;
  storage.Save(purchases);
  return true;
}

void MergePurchasesOfFiles(const std::filesystem::path& source, const std::filesystem::path& target,
                           const Engine::Clock& clock) {
  if (const auto purchases = ReadPurchases(source, clock))
    AddPurchasesToFile(purchases->Purchases, target, clock);
}

}  // namespace Varnholt

#pragma once

#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"

namespace Varnholt::Common {

// Remembers what it is asked for and writes nothing.
struct RecordedStorage final : IStorageManager {
  void SaveData(Engine::Entity entity, bool /*isUrgent*/) override { Saved.push_back(entity); }
  void DeleteEntity(Engine::Entity entity) override { Deleted.push_back(entity); }
  bool SecureSave() override { return IsSecure; }
  void SaveLastAvailableEntityId(int next) override { LastAvailableEntityId = next; }
  void DeleteBonus(const Engine::ObjectId& bonus) override { DeletedBonuses.push_back(bonus); }
  void DeleteMap(const std::string& mapId) override { DeletedMaps.push_back(mapId); }
  PurchasesSerializable LoadPurchases() override { return Purchases; }
  std::vector<ConverterSerializable> LoadAllConverters() override { return Converters; }
  std::vector<ContractProviderSerializable> LoadAllContractProviders() override { return ContractProviders; }
  std::vector<WorkbenchSerializable> LoadAllWorkbenches() override { return Workbenches; }
  std::vector<MonsterSerializable> LoadAllMonsters() override { return Monsters; }
  std::vector<NonRecoverableDepositSerializable> LoadNonRecoverableDeposits(
      const std::string& mapId) override {
    std::vector<NonRecoverableDepositSerializable> ofMap;
    for (const auto& deposit : NonRecoverableDeposits)
      if (deposit.MapId == mapId) ofMap.push_back(deposit);
    return ofMap;
  }

  std::vector<Engine::Entity> Saved;
  std::vector<Engine::Entity> Deleted;
  bool IsSecure = true;
  PurchasesSerializable Purchases;
  int LastAvailableEntityId = 0;
  std::vector<Engine::ObjectId> DeletedBonuses;
  std::vector<std::string> DeletedMaps;
  std::vector<ConverterSerializable> Converters;
  std::vector<ContractProviderSerializable> ContractProviders;
  std::vector<WorkbenchSerializable> Workbenches;
  std::vector<MonsterSerializable> Monsters;
  std::vector<NonRecoverableDepositSerializable> NonRecoverableDeposits;
};

}  // namespace Varnholt::Common

#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Engine/Records/ObjectId.h"

namespace Varnholt::Common {

struct ContractProviderSerializable;
struct ConverterSerializable;
struct MonsterSerializable;
struct NonRecoverableDepositSerializable;
struct PurchasesSerializable;
struct WorkbenchSerializable;

// The storage of the game's progress, as shared rules use it. Only the server has one: a world whose services
// hold it is the server's.
class IStorageManager {
 public:
  virtual ~IStorageManager() = default;

  // The next save pass writes the entity's record, whose kind follows from its components. With `isUrgent`,
  // the save also goes to the cloud.
  virtual void SaveData(Engine::Entity entity, bool isUrgent = false) = 0;
  // The next save pass deletes the entity's record, whatever else was to be saved of it.
  virtual void DeleteEntity(Engine::Entity entity) = 0;

  // Whether all that was saved would outlive a power cut. Waits for the disk: only what was bought with money
  // is worth that. A browser cannot be waited for, so there it is false until a later call.
  virtual bool SecureSave() = 0;

  // Saved at once, without the rest of the player's record.
  virtual void SaveLastAvailableEntityId(int next) = 0;
  virtual void DeleteBonus(const Engine::ObjectId& bonus) = 0;
  // The map begins anew, but keeps its contract providers.
  virtual void DeleteMap(const std::string& mapId) = 0;

  virtual PurchasesSerializable LoadPurchases() = 0;
  // These load the objects of all maps.
  virtual std::vector<ConverterSerializable> LoadAllConverters() = 0;
  virtual std::vector<ContractProviderSerializable> LoadAllContractProviders() = 0;
  virtual std::vector<WorkbenchSerializable> LoadAllWorkbenches() = 0;
  virtual std::vector<MonsterSerializable> LoadAllMonsters() = 0;
  // Deposits of one map. Those that nobody has touched yet have no record.
  virtual std::vector<NonRecoverableDepositSerializable> LoadNonRecoverableDeposits(
      const std::string& mapId) = 0;
};

}  // namespace Varnholt::Common

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Server/Saves/EntityRecords.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

const std::string& CurrentMapId(const SavedEntity& entity) {
  return entity.World.Single<C_CurrentMapConfig>().MapConfig->Id;
}

// For objects that have a text as their id in the design data.
template <class Record>
void SetIdentity(Record& record, const FullIdTag& tag) {
  record.Id = tag.Id;
  record.MapId = tag.MapId;
}

template <class Record>
void SetContract(Record& record, const SavedEntity& entity) {
  record.Inventory = SerializeInventory(*entity.At<C_Inventory>().Inventory);
  record.CurrentContractStartTime = entity.At<C_ContractProcess>().Time;
}

template <class Record>
void SetLockable(Record& record, const SavedEntity& entity) {
  record.MapId = CurrentMapId(entity);
  record.IsShown = entity.Has<C_LockableShowState_Shown>();
  record.IsUnlocked = entity.Has<C_LockableLockState_Unlocked>();
}

}  // namespace

void Fill(HexSerializable& record, const SavedEntity& entity) {
  const HexConfig& config = *entity.At<C_HexConfig>().HexConfig;
  record.MapId = config.FullIdTag.MapId;
  record.HexId = config.Coords.ToId();
  record.IsShown = entity.Has<C_LockableShowState_Shown>();
  record.IsUnlocked = !entity.Has<C_LockableLockState_Locked>();
}

void Fill(UnlockerSerializable& record, const SavedEntity& entity) {
  SetLockable(record, entity);
  record.LockableEntityId = entity.World.At<C_EntityId>(entity.At<C_LockableLink>().Entity).EntityId;
  record.Inventory = SerializeInventory(*entity.At<C_Inventory>().Inventory);
}

void Fill(ConverterSerializable& record, const SavedEntity& entity) {
  SetContract(record, entity);
  record.MapId = entity.At<C_MainMapId>().MapId;
  record.Id = entity.At<C_ConverterConfig>().Config->Id;
}

void Fill(ContractProviderSerializable& record, const SavedEntity& entity) {
  SetContract(record, entity);
  record.MapId = entity.At<C_MainMapId>().MapId;
  record.Id = entity.At<C_ContractProviderConfig>().Config->Id;
  record.WasCompletedContracts = entity.IsOn<C_WasCompletedContracts>();
}

void Fill(WorkbenchSerializable& record, const SavedEntity& entity) {
  SetContract(record, entity);
  SetIdentity(record, entity.At<C_WorkbenchConfig>().Config->FullIdTag);
  record.CurrentContractIdx = entity.At<C_CurrentContract>().Idx;
  record.LastFinishedContractIdx = entity.At<C_LastFinishedContract>().Idx;
}

void Fill(ChestSerializable& record, const SavedEntity& entity) {
  const FullIdTag& tag = entity.At<C_ChestConfig>().Config->FullIdTag;
  record.ChestId = tag.Id;
  record.MapId = tag.MapId;
  record.IsShown = entity.Has<C_LockableShowState_Shown>();
  record.IsDissolved = !entity.Has<C_EntityIdCleanupTag>();
  record.CooldownStartTime = entity.At<C_Cooldown>().StartTime;
}

void Fill(ObstacleSerializable& record, const SavedEntity& entity) {
  SetIdentity(record, entity.At<C_ObstacleConfig>().Config->FullIdTag);
  record.IsInteractionAreaShown = entity.IsOn<C_InteractiveAreaShown>();
  record.TransformIdx = static_cast<int16_t>(entity.At<C_ObstacleTransformIdx>().Index);
}

void Fill(StateableObstacleSerializable& record, const SavedEntity& entity) {
  SetIdentity(record, entity.At<C_StateableObstacleConfig>().Config->FullIdTag);
  record.IsInteractionAreaShown = entity.IsOn<C_InteractiveAreaShown>();
  record.StateIdx = static_cast<int16_t>(entity.At<C_Index>().Idx);
  record.TransformIdx = static_cast<int16_t>(entity.At<C_ObstacleTransformIdx>().Index);
}

void Fill(DepositSerializable& record, const SavedEntity& entity) {
  record.MapId = CurrentMapId(entity);
  record.Id = entity.At<C_ResourceDepositConfig>().Config->Id;
}

void Fill(NonRecoverableDepositSerializable& record, const SavedEntity& entity) {
  Fill(static_cast<DepositSerializable&>(record), entity);
  record.Hp = entity.At<C_HealthPoints>().HealthPoints;
  record.PartialDamage = entity.At<C_ResourceDepositPartialDamage>().PartialDamage;
  record.RemainingResourceAmount = entity.At<C_ResourceDepositRemainingResourceAmount>().Amount;
  record.MaxResourceAmount = entity.At<C_MaxResourceAmount>().Value;
}

void Fill(LockableObjectSerializable& record, const SavedEntity& entity) {
  SetLockable(record, entity);
  record.Id = entity.At<C_LockableObjectConfig>().Config->FullIdTag.Id;
  record.IsTurnedOn = entity.At<C_LockableObjectData>().IsTurnedOn;
  record.IsInteractionAreaShown = entity.IsOn<CS_InteractableColliders>();
}

void Fill(TeleportSerializable& record, const SavedEntity& entity) {
  SetLockable(record, entity);
  record.Id = entity.At<C_TeleportConfig>().Config->FullIdTag.Id;
}

void Fill(MonsterSerializable& record, const SavedEntity& entity) {
  const MonsterConfig& config = *entity.At<C_MonsterConfig>().Config;
  record.Id = config.Id;
  record.MapId = config.FullIdTag.MapId;
  record.State = entity.At<C_MonsterState>().State;
  record.PeacefulState = entity.IsOn<C_PeacefulStateTag>();
}

void Fill(InteractionButtonSerializable& record, const SavedEntity& entity) {
  SetIdentity(record, entity.At<C_InteractionButtonConfig>().Config->FullIdTag);
  record.IsUsed = entity.At<C_InteractionButtonData>().IsUsed;
}

}  // namespace Varnholt::Server

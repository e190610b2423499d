/*
 * Finds what the objects of one kind share by the value of their type. Each single lookup searches
 * one list for the last entry with that type and passes it through Need, which throws with the
 * type in its message when there is none. The results point into the lists, so the lists must not
 * change while a result is in use. Only the search by tool returns several entries, and it may
 * return none without an error.
 */
#include "Configs/GameObjectConfigs.h"

#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

// Chest is the one member that is not a list: chests have a single config and so need no search by
// type.
DESCRIBE(GameObjectConfigs, ResourceDeposits, Workbenches, Obstacles, StateableObstacles, LockableObjects,
         Converters, ContractProviders, Chest, Teleports, OfferObjects, InteractionButtons);

// Searching for the last entry is what lets a later one replace an earlier one of the same type.
// With FindFirst the earlier would win.
const ResourceDepositTypeConfig& GameObjectConfigs::GetResourceDepositType(ResourceDepositType type) const {
  return Need(FindLast(ResourceDeposits, &ResourceDepositTypeConfig::Type, type),
              "Resource deposit type config for type={} not found", type);
}

// Workbenches have no type of their own; the tool they belong to is their key, so there is one
// config that counts for each tool.
const WorkbenchTypeConfig& GameObjectConfigs::GetWorkbenchTypeConfig(ToolType type) const {
  return Need(FindLast(Workbenches, &WorkbenchTypeConfig::ToolType, type),
              "Workbench type config for tool={} not found", type);
}

const ObstacleTypeConfig& GameObjectConfigs::GetObstacleTypeConfig(ObstacleType type) const {
  return Need(FindLast(Obstacles, &ObstacleTypeConfig::Type, type),
              "Obstacle type config for type={} not found", type);
}

const StateableObstacleTypeConfig& GameObjectConfigs::GetStateableObstacleTypeConfig(
    StateableObstacleType type) const {
  return Need(FindLast(StateableObstacles, &StateableObstacleTypeConfig::Type, type),
              "StateableObstacle type config for type={} not found", type);
}

const LockableObjectTypeConfig& GameObjectConfigs::GetLockableObjectTypeConfig(
    LockableObjectType type) const {
  return Need(FindLast(LockableObjects, &LockableObjectTypeConfig::Type, type),
              "Lockable object type config for type={} not found", type);
}

// The key member is called ConverterType here, where most of the other configs call it Type;
// contract providers do likewise.
const ConverterTypeConfig& GameObjectConfigs::GetConverterTypeConfig(ConverterType type) const {
  return Need(FindLast(Converters, &ConverterTypeConfig::ConverterType, type),
              "Converter type config for type={} not found", type);
}

const ContractProviderTypeConfig& GameObjectConfigs::GetContractProviderTypeConfig(
    ContractProviderType type) const {
  return Need(FindLast(ContractProviders, &ContractProviderTypeConfig::ContractProviderType, type),
              "Contract provider type config for type={} not found", type);
}

const TeleportTypeConfig& GameObjectConfigs::GetTeleportTypeConfig(TeleportType type) const {
  return Need(FindLast(Teleports, &TeleportTypeConfig::Type, type),
              "Teleport type config for type={} not found", type);
}

const OfferObjectTypeConfig& GameObjectConfigs::GetOfferObjectTypeConfig(OfferObjectType type) const {
  return Need(FindLast(OfferObjects, &OfferObjectTypeConfig::Type, type),
              "OfferObject type config for type={} not found", type);
}

const InteractionButtonTypeConfig& GameObjectConfigs::GetInteractionButtonConfig(
    InteractionButtonType type) const {
  return Need(FindLast(InteractionButtons, &InteractionButtonTypeConfig::Type, type),
              "InteractionButton type config for type={} not found", type);
}

// Goes through the list once and keeps its order. Both limits are included: from 2 to 4 finds
// deposits with least level 2, 3 and 4, and a `minLevel` above `maxLevel` finds nothing. Unlike
// the lookups above it takes every entry that fits, even two for one type.
std::vector<const ResourceDepositTypeConfig*> GameObjectConfigs::GetResourceDepositsByTool(
    ToolType tool, int minLevel, int maxLevel) const {
  std::vector<const ResourceDepositTypeConfig*> found;
  if (tool == ToolType::Sword) return found;
  for (const ResourceDepositTypeConfig& type : ResourceDeposits) {
    if (type.ToolType == tool && type.MinToolLevel >= minLevel && type.MinToolLevel <= maxLevel) {
      // The address of the entry in the list, not a copy, so the caller must not keep it beyond a
      // change of ResourceDeposits.
      found.push_back(&type);
    }
  }
  return found;
}

}  // namespace Varnholt::Common

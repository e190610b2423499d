#pragma once

#include "Configs/Chests/MapChestConfig.h"
#include "Configs/Contracts/ContractProviderConfig.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/InteractionButtons/InteractionButtonConfig.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Configs/OfferObjects/OfferObjectConfig.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"

namespace Varnholt::Common {

// What the objects of each kind have in common. Of two entries for one type the later counts; a missing one
// is an error of the data, so asking for it throws.
struct GameObjectConfigs {
  static const Engine::Record& Description();

  std::vector<ResourceDepositTypeConfig> ResourceDeposits;
  std::vector<WorkbenchTypeConfig> Workbenches;
  std::vector<ObstacleTypeConfig> Obstacles;
  std::vector<StateableObstacleTypeConfig> StateableObstacles;
  std::vector<LockableObjectTypeConfig> LockableObjects;
  std::vector<ConverterTypeConfig> Converters;
  std::vector<ContractProviderTypeConfig> ContractProviders;
  ChestTypeConfig Chest;
  std::vector<TeleportTypeConfig> Teleports;
  std::vector<OfferObjectTypeConfig> OfferObjects;
  std::vector<InteractionButtonTypeConfig> InteractionButtons;

  const ResourceDepositTypeConfig& GetResourceDepositType(ResourceDepositType type) const;
  const WorkbenchTypeConfig& GetWorkbenchTypeConfig(ToolType type) const;
  const ObstacleTypeConfig& GetObstacleTypeConfig(ObstacleType type) const;
  const StateableObstacleTypeConfig& GetStateableObstacleTypeConfig(StateableObstacleType type) const;
  const LockableObjectTypeConfig& GetLockableObjectTypeConfig(LockableObjectType type) const;
  const ConverterTypeConfig& GetConverterTypeConfig(ConverterType type) const;
  const ContractProviderTypeConfig& GetContractProviderTypeConfig(ContractProviderType type) const;
  const ChestTypeConfig& GetChestConfig() const { return Chest; }
  const TeleportTypeConfig& GetTeleportTypeConfig(TeleportType type) const;
  const OfferObjectTypeConfig& GetOfferObjectTypeConfig(OfferObjectType type) const;
  const InteractionButtonTypeConfig& GetInteractionButtonConfig(InteractionButtonType type) const;

  // The deposits for this tool whose least level lies from `minLevel` to `maxLevel`. Nothing for the sword.
  std::vector<const ResourceDepositTypeConfig*> GetResourceDepositsByTool(ToolType tool, int minLevel,
                                                                          int maxLevel) const;
};

}  // namespace Varnholt::Common

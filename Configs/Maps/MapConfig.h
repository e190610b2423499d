#pragma once

#include "Configs/Chests/MapChestConfig.h"
#include "Configs/Contracts/ContractProviderConfig.h"
#include "Configs/Converters/ConverterConfig.h"
#include "Configs/Decors/DecorObjectConfig.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/InteractionButtons/InteractionButtonConfig.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Configs/Maps/MapBackGroundConfig.h"
#include "Configs/Maps/MapPointConfig.h"
#include "Configs/Maps/MapProperties.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Configs/OfferObjects/OfferObjectConfig.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"

namespace Varnholt::Common {

// A place that the hero visits: its hexes and everything that stands on them. In maps/<Id>.json.
struct MapConfig {
  static constexpr std::string_view AssetKind = "Map";
  static const Engine::Record& Description();

  // The name of its file.
  std::string Id;
  Common::MapProperties MapProperties;
  std::vector<HexConfig> HexField;
  std::vector<ResourceDepositConfig> ResourceDeposits;
  std::vector<DecorObjectConfig> Decors;
  std::vector<WorkbenchConfig> Workbenches;
  std::vector<ConverterConfig> Converters;
  std::vector<ContractProviderConfig> ContractProviders;
  std::vector<MonsterConfig> Monsters;
  std::vector<ObstacleConfig> Obstacles;
  std::vector<StateableObstacleConfig> StateableObstacles;
  std::vector<OfferObjectConfig> OfferObjects;
  std::vector<MapChestConfig> Chests;
  std::vector<LockableObjectConfig> LockableObjects;
  std::vector<MapPointConfig> MapPoints;
  std::vector<TeleportConfig> Teleports;
  std::vector<InteractionButtonConfig> InteractionButtons;
  bool IsValidMap = true;
  Common::MapBackGroundConfig MapBackGroundConfig;

  // Completes the tags of all objects: this map's id where none is stated, and "x_y" for hexes. Loading a map
  // does it; who builds one in code calls it at the end.
  void CompleteTags();

  // Each is null when there is none.
  const HexConfig* GetHexConfig(HexCoords coords) const;
  const MapPointConfig* GetHeroSpawnPoint(const FullIdTag& tag) const;
  const MapPointConfig* GetMapPointConfigForQuestPointerByFullId(const FullIdTag& tag) const;
  const WorkbenchConfig* GetWorkbenchConfig(const std::string& id) const;
  const ConverterConfig* GetConverterConfig(int id) const;
};

}  // namespace Varnholt::Common
